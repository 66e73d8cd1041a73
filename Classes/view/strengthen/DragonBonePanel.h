#pragma once

#include <array>
#include <optional>
#include <string>

#include "Classes/records/SoulInfo.h"
#include "Classes/view/strengthen/LevelBar.h"
#include "Classes/view/strengthen/PanelHost.h"
#include "Classes/widgets/PromptHosts.h"
#include "engine/menu.h"

namespace ZR {

// DragonBonePanel shows the dragon bone of one ball with the price of its next level. Its button
// raises the prompt, whose OK comes back through the host.
class DragonBonePanel : public StrongPanel {
  public:
    struct Rules {
        bool hasLevelCap = true;
        Analytics analytics = {"龙骸升级事件触发"};
        std::optional<float> sparkScale = {};  // unless the font's
        std::optional<int> sparkCount = {};    // unless their file's
        bool sparksBehind = false;             // the dragon
    };

    DragonBonePanel(PanelHost& host, LevelBar& bar, const Rules& rules);

    void Open(int ball) override;
    void SelectBall(int ball) override;
    void RequestStrongDragonInfo(DragonBoneRequest request);
    ink::Menu* GetDragonStrongMenu() const { return m_pDragonStrongMenu.get(); }

  private:
    void AddSparks();
    void ShowBone(const DragonBoneInfo& bone);
    bool ReadPrice(const ink::Json& data);
    bool ReadUpgrade(const ink::Json& data);
    void ReadValues(const ink::Json& data);
    void ForgetValues();
    void ShowPrice(int price);
    void OnMenuItemDragonUp();

    const Rules m_Rules;
    LevelBar& m_Bar;
    ink::Bound<ink::Sprite> m_pDragon{m_Host.Bind(), "m_pDragon"};
    ink::Bound<ink::Menu> m_pDragonStrongMenu{m_Host.Bind(), "m_pDragonStrongMenu"};
    ink::Bound<ink::Label> m_pDragon_UpTTF{m_Host.Bind(), "m_pDragon_UpTTF"};
    std::array<ink::Ref<ink::Label>, 5> m_PriceRow;  // words, price, words, copper, words
    ink::Bound<ink::Label> m_pDragonGradeNumber{m_Host.Bind(), "m_pDragonGradeNumber"};
    ink::Bound<ink::Label> m_pDragonHpNumber{m_Host.Bind(), "m_pDragonHpNumber"};
    ink::Bound<ink::Label> m_pDragonAttackNumber{m_Host.Bind(), "m_pDragonAttackNumber"};
    ink::Bound<ink::Label> m_pDragonDeffenceNumber{m_Host.Bind(), "m_pDragonDeffenceNumber"};

    std::optional<std::string> m_DragonBoneId;
    int m_DragonLevel = -1;
};

}  // namespace ZR
