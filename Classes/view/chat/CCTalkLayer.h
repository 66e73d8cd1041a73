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

    ink::Ref<ink::Sprite> m_pBgSprite;
    ink::Ref<ink::Sprite> m_pDownBox;
    ink::Ref<ink::Sprite> m_pChatInputBgSprite;
    ink::Ref<ink::Label> m_pSendTTF;
    ink::Ref<ink::Label> m_pSendFightTTF;  // the warning
    ink::Ref<ink::Menu> m_pMenuSend;
    ink::Ref<ink::Menu> m_pWorldMenu;
    // There is one channel only: the alliance's tab is hidden.
    ink::Ref<ink::Menu> m_pAllianceMenu;
    ink::Ref<ink::MenuItem> m_pAlliance_normal;
    ink::Ref<ink::MenuItem> m_pAlliance_selected;
    ink::Ref<ink::Label> m_pAllianceTTF;

    ink::Ref<ListView> m_pTableView;
    ink::Ref<ink::EditBox> m_pEditBox;
    ink::Weak<MessageWindow> m_pOffer;

    OneRequest<TalkRequest> m_Request{*this};
    std::string m_SendMessage;  // encoded
    Countdown m_Rest;           // since the player's last line came into the list
};

}  // namespace ZR
