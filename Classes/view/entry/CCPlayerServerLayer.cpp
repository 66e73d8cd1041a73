#include "Classes/view/entry/CCPlayerServerLayer.h"

#include <algorithm>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/Settings.h"
#include "Classes/Common/TextTools.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/kernel/Channel.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/Find.h"
#include "Classes/records/ReadRecord.h"

namespace ZR {

namespace {

constexpr const char* kLastServer = "lastServerID";
// The code of a reply in which the server says in its own words why there is no list.
constexpr int kMessage = 3;
constexpr int kColumns = 2;
constexpr int kFirstColumnTag = 100;

std::vector<PlayerServerInfo>& Servers() {
    return KGlobalObject::GetInstance()->m_PlayerServerInfos;
}

// False when the reply has no whole list; it stays in the server's order then.
bool ParsePlayerServerInfos(const ink::Json& list) {
    std::vector<PlayerServerInfo> servers;
    const bool isWhole = ReadRecords(list, servers,
                                     {{"serverId", &PlayerServerInfo::m_ServerId},
                                      {"createTime", &PlayerServerInfo::m_CreateTime},
                                      {"url", &PlayerServerInfo::m_Url},
                                      {"name", &PlayerServerInfo::m_Name},
                                      {"status", &PlayerServerInfo::m_Status},
                                      {"new", &PlayerServerInfo::m_New}});
    if (!isWhole && servers.empty()) return false;
    for (PlayerServerInfo& server : servers)
        server.m_Name = ZBase64::Decode(server.m_Name);
    if (isWhole) std::ranges::stable_sort(servers, std::greater(), &PlayerServerInfo::m_CreateTime);
    Servers() = std::move(servers);
    return true;
}

const PlayerServerInfo* FindLastServerInfo() {
    const int id = KGameRoot::s_pUserDefault->GetIntegerForKey(kLastServer);
    return id == 0 ? nullptr : FindBy(Servers(), &PlayerServerInfo::m_ServerId, id);
}

void ShowStatus(ink::Sprite& sprite, int status) {
    sprite.setVisible(status >= 1 && status <= 3);
    if (!sprite.isVisible()) return;
    constexpr const char* pictures[] = {"fwqlb5.png", "fwqlb4.png", "fwqlb9.png"};
    sprite.setPicture(pictures[status - 1]);
}

// The title screen goes on from here.
void LogInTo(const PlayerServerInfo& server) {
    KGlobalObject& game = *KGlobalObject::GetInstance();
    // The rules hold for the server that told them.
    if (game.m_ServerUrl != server.m_Url) game.m_pConstantInfo.Clear();
    game.m_ServerUrl = server.m_Url;
    Post(game.m_pConstantInfo ? EVENT_DO_LOGIN_OWNER_SERVER_BY_THIRD_PARTY
                              : EVENT_GET_CONSTANS_INFO);
}

// One server in a row of the table.
class PlayerServerSprite : public ink::Sprite {
  public:
    PlayerServerSprite()
        : Sprite("fwqlb2.png"),
          m_pName(ink::Label::create("", "Helvetica", 14 * Tools::GetFontScalRate())),
          m_pStatus(ink::Sprite::create()),
          m_pNew(ink::Sprite::create("fwqlb3.png")) {
        const ink::Size size = contentSize();
        m_pName->setPosition(size.at({0.56f, 0.71f}));
        m_pStatus->setPosition(size.at({0.56f, 0.4f * 0.71f}));
        m_pNew->setPosition(0.8f * m_pNew->contentSize().width, 0.55f * size.height);
        m_pNew->setScale(0.7f);
        addChild(m_pName);
        addChild(m_pStatus);
        addChild(m_pNew);
    }

    void updateBg(std::size_t index) {
        m_Index = index;
        const PlayerServerInfo& server = Servers()[index];
        m_pName->setText(server.m_Name);
        ShowStatus(*m_pStatus, server.m_Status);
        m_pNew->setVisible(server.m_New != 0);
    }
    const PlayerServerInfo& Server() const { return Servers()[m_Index]; }

  private:
    std::size_t m_Index = 0;
    ink::Ref<ink::Label> m_pName;
    ink::Ref<ink::Sprite> m_pStatus;
    ink::Ref<ink::Sprite> m_pNew;
};

}  // namespace

CCPlayerServerLayer::CCPlayerServerLayer() {
    Bind().member("m_pBgSprite", m_pBgSprite);
    Bind().member("m_pDownBox", m_pDownBox);
    Bind().member("m_pMenuClose", m_pMenuClose);
    Bind().member("m_pRecentLoginSprite", m_pRecentLoginSprite);
    Bind().member("m_pMenuChooseServer", m_pMenuChooseServer);
    Bind().member("m_pServerName", m_pServerName);
    Bind().member("m_pNewServerSprite", m_pNewServerSprite);
    Bind().member("m_pStatusSprite", m_pStatusSprite);
    Bind().member("m_pChooseNewServerSprite", m_pChooseNewServerSprite);
    Bind().menuItem("OnMenuItemClose", {this, [this] { ClosePanel(m_pBgSprite.get()); }});
    Bind().menuItem("OnMenuItemServerToLogin",
                    {this, &CCPlayerServerLayer::OnMenuItemServerToLogin});
}

void CCPlayerServerLayer::Initialization() {
    m_Touches.Add(m_pMenuClose);
    m_Touches.Add(m_pMenuChooseServer);
    Tools::ScaleFont(*m_pServerName);
    RequestServerInfo();
}

void CCPlayerServerLayer::RequestServerInfo() {
    ServerRequest(PACK_PLAYER_SERVER_INFO, "getServerList")
        .Add("thirdPartyId", kThirdPartyId)
        .Add("platformId", kPlatformId)
        .To(Settings::Get().serverUrl)
        .Send();
}

void CCPlayerServerLayer::UpdatePlayerServerInfo(const std::string& text) {
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    if (reply.Code() == kMessage) return Fail(ZBase64::Decode(reply.Data().text("msg")));
    if (!reply.Accept({.tipFirst = true})) return removeFromParent();
    // An older list is better than none.
    if (!ParsePlayerServerInfos(reply.Data()["serverInfo"]) && Servers().empty()) {
        return Fail(kBadNetwork);
    }
    UpdateLayer();
    UpdateLastLoginInfo();
}

void CCPlayerServerLayer::Fail(const std::string& text) {
    Post(EVENT_SHOW_TIP_MSG, text);
    removeFromParent();
}

void CCPlayerServerLayer::UpdateLayer() {
    if (m_pTable) return m_pTable->reloadData();  // the reply of an earlier login came, too
    const ink::Size box = m_pDownBox->contentSize();
    m_pTable = ink::TableView::create(this, box);
    m_pTable->setDelegate(this);
    m_pTable->setPosition(0.015f * box.width, 0);
    m_pDownBox->addChild(m_pTable);
    m_Touches.Add(m_pTable, TouchForwarder::Moves::Drags);
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

void CCPlayerServerLayer::UpdateLastLoginInfo() {
    const PlayerServerInfo* last = FindLastServerInfo();
    m_pRecentLoginSprite->setVisible(last);
    m_pMenuChooseServer->setVisible(last);  // and with it all that it shows of the server
    m_pChooseNewServerSprite->setVisible(!last);
    if (!last) return;
    m_pServerName->setText(last->m_Name);
    m_pNewServerSprite->setVisible(last->m_New == 0);
    ShowStatus(*m_pStatusSprite, last->m_Status);
}

// The list stays for another try, should this login fail.
void CCPlayerServerLayer::OnMenuItemServerToLogin() {
    PlayClick();
    if (const PlayerServerInfo* last = FindLastServerInfo()) LogInTo(*last);
}

// --- The table ----------------------------------------------------------------------------------

int CCPlayerServerLayer::numberOfCells(ink::TableView&) {
    return int(Servers().size() + kColumns - 1) / kColumns;
}

ink::Size CCPlayerServerLayer::cellSize(ink::TableView&, int) {
    const float row = ink::TextureCache::instance().load("fwqlb2.png")->size().height;
    return {m_pDownBox->contentSize().width, row + 10};
}

ink::Ref<ink::TableCell> CCPlayerServerLayer::cellAt(ink::TableView& table, int index) {
    ink::Ref<ink::TableCell> cell = table.dequeueCell();
    if (!cell) cell = ink::TableCell::create();
    for (int column = 0; column < kColumns; ++column) {
        const int tag = kFirstColumnTag + column;
        const auto server = std::size_t(index * kColumns + column);
        if (server >= Servers().size()) {
            cell->removeChildByTag(tag);
            continue;
        }
        ink::Ref<PlayerServerSprite> sprite(
            static_cast<PlayerServerSprite*>(cell->childByTag(tag)));
        if (!sprite) {
            sprite = ink::make<PlayerServerSprite>();
            const ink::Size size = sprite->contentSize();
            sprite->setPosition(size.width * (0.5f + 1.01f * float(column)), size.height / 2);
            cell->addChild(sprite, 1, tag);
        }
        sprite->updateBg(server);
    }
    return cell;
}

bool CCPlayerServerLayer::ccTouchBegan(ink::Touch* touch) {
    m_TouchPlace = touch->location();
    return Screen::ccTouchBegan(touch);
}

void CCPlayerServerLayer::cellTouched(ink::TableView&, ink::TableCell& cell) {
    for (const ink::Ref<ink::Node>& child : cell.children()) {
        if (!ink::isTouchable(*child, m_TouchPlace)) continue;
        const PlayerServerInfo server = static_cast<PlayerServerSprite&>(*child).Server();
        PlayClick();
        KGameRoot::s_pUserDefault->SetIntegerForKey(kLastServer, server.m_ServerId);
        LogInTo(server);
        return removeFromParent();
    }
}

// --- Opening ------------------------------------------------------------------------------------

namespace {

// A new login at the platform replaces the list of the one before.
void ShowPlayerServerLayer(const EVENT&) {
    if (auto* old = KGlobalObject::Live<CCPlayerServerLayer>()) old->removeFromParent();
    GameEventProcessCenter::OpenScreen("CCPlayerServerLayer");
}

const bool registered =
    RegisterScreen<CCPlayerServerLayer>(
        {.name = "CCPlayerServerLayer",
         .touch = {.priority = -129},
         .replies = {{PACK_PLAYER_SERVER_INFO, &CCPlayerServerLayer::UpdatePlayerServerInfo}}}) &&
    HandleEvent(EVENT_SHOW_PLAYER_SERVER_LAYER, ShowPlayerServerLayer);

}  // namespace

}  // namespace ZR
