#pragma once

#include "Classes/dispatch/OneRequest.h"
#include "Classes/widgets/BuildingUpgrade.h"
#include "Classes/widgets/PromptLayer.h"

namespace ZR {

// CCRemoveWeedLayer is the prompt that the cauldron, the drawn soul, the formation screen and the
// weapon library share. The first two get the answer handed back. For a weed and for the library it
// asks the server itself, and stays open until that has agreed.
class CCRemoveWeedLayer : public PromptLayer {
  public:
    CCRemoveWeedLayer();

    void UpdateGroundTrashPrice(const std::string& text);
    void UpdateClearGroundTrash(const std::string& text);
    void UpdateMagicLibUpMoneyInfo(const std::string& text);

  private:
    std::optional<Prompt> Describe(const EVENT& event) override;
    std::optional<Prompt> DescribeWeed();
    std::optional<Prompt> DescribeLibrary();
    std::optional<Prompt> DescribeCauldron() const;
    std::optional<Prompt> DescribeDrawnSoul() const;
    void ClearWeed();

    int m_PromptIndex = 0;                 // a HomePromptKind
    int m_WhichWeed = 0;                   // a HomePromptAction, or the weed's cell
    OneRequest<int> m_WeedRequest{*this};  // by cell
    OneRequest<UpgradeRequest> m_LibraryRequest{*this};
    ink::Ref<ink::Label> m_pLackMoneyTTF;
};

}  // namespace ZR
