#pragma once

#include <string>

#include "Classes/dispatch/OneRequest.h"
#include "Classes/widgets/ListView.h"
#include "engine/edit_box.h"
#include "engine/json.h"

namespace ZR {

// CCGiftLayer redeems promotion codes; the gift popup shows and credits what they bring. It can
// also list the promotion events, though nothing in the game asks for that.
//
// It has one code box or none: the box goes while a tip or the popup covers the screen, and comes
// back empty.
class CCGiftLayer : public Screen {
  public:
    enum RequestType { REQUEST_EVENTS = 0, REQUEST_REDEEM = 1 };

    CCGiftLayer();

    void RequestGiftInfo(RequestType type);
    void UpdateGiftLayerInfo(const std::string& text);

    ink::EditBox* GetUserNameInput() const { return m_pUserNameInput.get(); }
    void ShowCCEditBox();
    void RemoveCCEditBox();
    void OnTipClosed() override { ShowCCEditBox(); }
    // A code that hasn't been sent yet.
    bool IsInHand() const override { return m_pUserNameInput && !m_pUserNameInput->text().empty(); }
    // Either answer only brings a fresh code box.
    void ShowConfirmView(const std::string& text);

  private:
    void Initialization() override;
    void OnMenuItemSend();
    void ShowEvents(const ink::Json& data);

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pDownBox{Bind(), "m_pDownBox"};
    ink::Bound<ink::Sprite> m_pChatInputBgSprite{Bind(), "m_pChatInputBgSprite"};
    ink::Ref<ink::EditBox> m_pUserNameInput;
    ink::Ref<ListView> m_pTableView;

    OneRequest<RequestType> m_Request{*this};
    std::string m_Code;
};

}  // namespace ZR
