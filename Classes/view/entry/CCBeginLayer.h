#pragma once

#include <string>

#include "Classes/widgets/MessageWindow.h"
#include "engine/layer.h"
#include "engine/sprite.h"

namespace ZR {

// CCBeginLayer is the first thing the player sees: the channel's logo on black. Once it has faded,
// the screen asks whether this client is still the newest and leads on to the title screen, or
// offers the newer client, or to ask again.
class CCBeginLayer : public Screen {
  public:
    void RequestBeginInfo();
    void UpdateBeginInfo(const std::string& text);

    // Versions are numbers joined by dots; a missing one counts as 0.
    static bool IsNewer(const std::string& version, const std::string& than);

  protected:
    void Initialization() override;

  private:
    void DoNext();
    void ShowTimeOutMsg();
    void OfferToAskAgain(const std::string& text);
    void ShowCheckVersionMsg(const std::string& text);
    void ShowTip(const std::string& text, MessageWindow::Button button);

    ink::Bound<ink::Sprite> m_pCompanyLogo{Bind(), "m_pCompanyLogo"};
    ink::Bound<ink::GradientLayer> m_pBgLayerGradient{Bind(), "m_pBgLayerGradient"};

    // What the server said last.
    std::string m_VersionId;
    std::string m_Url;  // of the newer client
    std::string m_Message;
};

}  // namespace ZR
