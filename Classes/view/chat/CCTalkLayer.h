#pragma once

#include <string>

#include "Classes/dispatch/OneRequest.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/records/Countdown.h"
#include "Classes/widgets/ListView.h"
#include "Classes/widgets/MessageWindow.h"
#include "engine/edit_box.h"

namespace ZR {

// CCTalkLayer is the world chat of the More panel: what all players say, asked for anew every few
// seconds, and a line to write in. When the day's lines are used up it offers more for gold.
class CCTalkLayer : public Screen {
  public:
    CCTalkLayer();

    void UpdateTalkLayerInfo(const std::string& text);
    void UpdateRefreshTalkLayerInfo(const std::string& text);
    // A line that hasn't been sent yet.
    bool IsInHand() const override { return m_pEditBox && !m_pEditBox->text().empty(); }
    void SetSpriteVisible() { m_pSendFightTTF->setVisible(true); }

  private:
    enum class TalkRequest { List, Send, Buy };

    void Initialization() override;
    void ShowCCEditBox();
    void RequestTalkInfo(TalkRequest kind);
    void SendTimeAsk(float);

    bool Accept(const ServerReply& reply);
    void ParseTalkInfos(const ink::Json& data);
    void ParseAfterSendInfos(const ink::Json& data);
    void UpdateLayer();

    void OnMenuItemSend();
    void WarnOfHaste();
    void ShowBuyOneCardView();
    void Close();

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pDownBox{Bind(), "m_pDownBox"};
    ink::Bound<ink::Sprite> m_pChatInputBgSprite{Bind(), "m_pChatInputBgSprite"};
    ink::Bound<ink::Label> m_pSendTTF{Bind(), "m_pSendTTF"};
    ink::Bound<ink::Label> m_pSendFightTTF{Bind(), "m_pSendFightTTF"};  // the warning
    ink::Bound<ink::Menu> m_pMenuSend{Bind(), "m_pMenuSend"};
    ink::Bound<ink::Menu> m_pWorldMenu{Bind(), "m_pWorldMenu"};
    // There is one channel only: the alliance's tab is hidden.
    ink::Bound<ink::Menu> m_pAllianceMenu{Bind(), "m_pAllianceMenu"};
    ink::Bound<ink::MenuItem> m_pAlliance_normal{Bind(), "m_pAlliance_normal"};
    ink::Bound<ink::MenuItem> m_pAlliance_selected{Bind(), "m_pAlliance_selected"};
    ink::Bound<ink::Label> m_pAllianceTTF{Bind(), "m_pAllianceTTF"};

    ink::Ref<ListView> m_pTableView;
    ink::Ref<ink::EditBox> m_pEditBox;
    ink::Weak<MessageWindow> m_pOffer;

    OneRequest<TalkRequest> m_Request{*this};
    std::string m_SendMessage;  // encoded
    Countdown m_Rest;           // since the player's last line came into the list
};

}  // namespace ZR
