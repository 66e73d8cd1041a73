#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/records/MessageInfo.h"
#include "Classes/records/ReadRecord.h"
#include "Classes/view/messages/AnnounceSprite.h"
#include "Classes/widgets/BrightCopy.h"
#include "Classes/widgets/ListView.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

namespace {

// CCAnnouncementLayer lists the game server's notices. Nothing opens it: the activity bar shows the
// publisher's web page instead.
class CCAnnouncementLayer : public Screen {
  public:
    CCAnnouncementLayer();
    void UpdateAnnouncementInfo(const std::string& text);

  private:
    void Initialization() override;
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pDownBox{Bind(), "m_pDownBox"};
    ink::Bound<ink::Label> m_pTitleLable{Bind(), "m_pTitleLable"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Ref<ListView> m_pTableView;
};

const bool registered = RegisterScreen<CCAnnouncementLayer>({
    .name = "CCAnnouncementLayer",
    .touch = {.priority = TOUCH_DIALOG},
    .replies = {{PACK_ANN_INFO, &CCAnnouncementLayer::UpdateAnnouncementInfo}},
    .replacesOlder = true,
});

// False when an element that says nothing has cut the list short.
bool ReadNotices(const ink::Json& list, std::vector<AnnouncementInfo>& notices) {
    notices.clear();
    for (const ink::Json& notice : list) {
        if (!HasBlock(notice)) return false;
        notices.push_back({.m_Subject = ZBase64::Decode(notice.text("subject")),
                           .m_Body = ZBase64::Decode(notice.text("body")),
                           .m_PublishTime = notice.text("publishTime"),
                           .m_Footer = ZBase64::Decode(notice.text("footer"))});
    }
    return true;
}

CCAnnouncementLayer::CCAnnouncementLayer() {
    BindClose("OnMenuItemCloseClicked", m_pBgSprite);
}

void CCAnnouncementLayer::Initialization() {
    AddBrightCopy(*m_pTitleLable, ink::kYellow);
    const ink::Size frame = Tools::GetPictureSize(AnnounceSprite::kPicture);
    m_pTableView = ListView::Add(*m_pDownBox, m_Touches,
                                 {.row = {m_pDownBox->contentSize().width, frame.height + 5},
                                  .item = AnnounceSprite::SpriteModelWithFile,
                                  .place = {frame.width / 2 + 10, frame.height / 2 - 10}});
    ServerRequest(PACK_ANN_INFO, LookUp("getNoticeDef")).WithGuideStep().Send();
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

void CCAnnouncementLayer::UpdateAnnouncementInfo(const std::string& text) {
    const ServerReply reply(text);
    if (!reply.IsReadable()) Tools::RunLayerCloseAction(m_pBgSprite.get(), this);
    if (!reply.Accept() || !reply.Data()) return;
    std::vector<AnnouncementInfo>& notices = Game().m_AnnouncementInfos;
    if (ReadNotices(reply.Data(), notices)) m_pTableView->Show(int(notices.size()));
}

}  // namespace

}  // namespace ZR
