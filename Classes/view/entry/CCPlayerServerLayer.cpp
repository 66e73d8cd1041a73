/*
 * Fetches the list of game servers, shows it and passes the chosen one on to the title screen. The
 * request goes out as the screen opens, and its reply is parsed into the list kept in Game(),
 * which outlives the screen and can stand in when a later reply brings no list. The table, the
 * taps and the panel for the last server all read that shared list, by index or by id. LogInTo
 * stores the chosen server's url and then posts the event that CCLoginLayer acts on.
 */
#include "Classes/view/entry/CCPlayerServerLayer.h"

#include <algorithm>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/Settings.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/kernel/Channel.h"
#include "Classes/kernel/ServerConstants.h"
#include "Classes/records/Find.h"
#include "Classes/records/ReadRecord.h"

namespace ZR {

namespace {

// The setting that holds the id of the server tapped last; 0 counts as no choice.
constexpr const char* kLastServer = "lastServerID";
// The code of a reply in which the server says in its own words why there is no list.
constexpr int kMessage = 3;
constexpr const char* kPlate = "fwqlb2.png";

// The tables of events would keep this one from the services, which hear of it too.
const bool registered =
    RegisterScreen<CCPlayerServerLayer>({
        .name = "CCPlayerServerLayer",
        .touch = {.priority = TOUCH_SCREEN},
        .replies = {{PACK_PLAYER_SERVER_INFO, &CCPlayerServerLayer::UpdatePlayerServerInfo}},
        .replacesOlder = true,
    }) &&
    HandleEvent(EVENT_SHOW_PLAYER_SERVER_LAYER,
                [](const EVENT&) { GameEventProcessCenter::OpenScreen("CCPlayerServerLayer"); });

std::vector<PlayerServerInfo>& Servers() {
    return Game().m_PlayerServerInfos;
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
    // A broken list still counts if it left some servers to show: they replace the old ones and
    // the result is true. A whole list without entries also gives true, and empties Servers().
    if (!isWhole && servers.empty()) return false;
    // Names arrive in Base64. They are decoded once here, so that the rows and the panel can show
    // m_Name as it is.
    for (PlayerServerInfo& server : servers)
        server.m_Name = ZBase64::Decode(server.m_Name);
    // Later create times come first, and servers with equal times keep the order they were sent
    // in: 10, 30, 30 becomes 30, 30, 10 with the two 30s unswapped.
    if (isWhole) std::ranges::stable_sort(servers, std::greater(), &PlayerServerInfo::m_CreateTime);
    Servers() = std::move(servers);
    return true;
}

// The result points into Servers(), so it must not be kept beyond the next parsed list, which
// replaces the elements.
const PlayerServerInfo* FindLastServerInfo() {
    const int id = KGameRoot::s_pUserDefault->GetIntegerForKey(kLastServer);
    return id == 0 ? nullptr : FindBy(Servers(), &PlayerServerInfo::m_ServerId, id);
}

void ShowStatus(ink::Sprite& sprite, int status) {
    // Only 1 to 3 have a picture, and this test keeps the index below within the array: 2 shows
    // pictures[1], while 0 or 4 hides the sprite. Visibility is set both ways, so a sprite hidden
    // earlier comes back.
    sprite.setVisible(status >= 1 && status <= 3);
    if (!sprite.isVisible()) return;
    constexpr const char* pictures[] = {"fwqlb5.png", "fwqlb4.png", "fwqlb9.png"};
    sprite.setPicture(pictures[status - 1]);
}

// The title screen goes on from here.
void LogInTo(const PlayerServerInfo& server) {
    KGlobalObject& game = Game();
    // The rules hold for the server that told them, and come with its time.
    if (game.m_ServerUrl != server.m_Url || GetConstants().m_ServerTimeOffset == 0)
        game.m_pConstantInfo.Clear();
    // Must follow the comparison above; stored any earlier, the url would always match and another
    // server's constants would be kept.
    game.m_ServerUrl = server.m_Url;
    // With constants still in hand the title screen logs in at once. Without them it fetches them
    // first and logs in from their reply.
    Post(game.m_pConstantInfo ? EVENT_DO_LOGIN_OWNER_SERVER_BY_THIRD_PARTY
                              : EVENT_GET_CONSTANS_INFO);
}

// One server in a row of the list.
ink::Ref<ink::Node> MakeServerSprite(int index) {
    const PlayerServerInfo* server = ElementAt(Servers(), index);
    // An index without a server gives no sprite, so callers must be ready for null.
    if (!server) return nullptr;
    const auto plate = ink::Sprite::create(kPlate);
    Tools::AddAt(*plate, Tools::CreateLabel(server->m_Name, 14), {0.56f, 0.71f});
    // Starts without a picture, which ShowStatus then sets unless it hides the sprite. Its height
    // is two fifths of the name's, 0.284 against 0.71.
    const auto status = Tools::AddAt(*plate, ink::Sprite::create(), {0.56f, 0.4f * 0.71f});
    ShowStatus(*status, server->m_Status);
    const auto mark = ink::Sprite::create("fwqlb3.png");
    mark->setPosition(0.8f * mark->contentSize().width, 0.55f * plate->contentSize().height);
    mark->setScale(0.7f);
    mark->setVisible(server->m_New != 0);
    plate->addChild(mark);
    return plate;
}

}  // namespace

CCPlayerServerLayer::CCPlayerServerLayer() {
    BindClose("OnMenuItemClose", m_pBgSprite);
    Bind().menuItem("OnMenuItemServerToLogin",
                    {this, &CCPlayerServerLayer::OnMenuItemServerToLogin});
}

void CCPlayerServerLayer::Initialization() {
    const float width = m_pDownBox->contentSize().width;
    // The row's height and the distance between the columns follow from the picture, so a new
    // picture needs no new numbers here: a plate 200 wide puts the columns 202 apart.
    const ink::Size plate = Tools::GetPictureSize(kPlate);
    m_pTable = ListView::Add(*m_pDownBox, m_Touches,
                             {.row = {width, plate.height + 10},
                              .item = MakeServerSprite,
                              .place = plate.at({0.5f, 0.5f}),
                              .columns = 2,
                              .step = 1.01f * plate.width,
                              .tapped = {this, &CCPlayerServerLayer::OnServerTapped}});
    m_pTable->setPosition(0.015f * width, 0);
    // Sent once the table exists, because the reply fills it through UpdateLayer.
    RequestServerInfo();
}

// Goes to the address from the settings, since this list is what the player picks a game server
// from.
void CCPlayerServerLayer::RequestServerInfo() {
    ServerRequest(PACK_PLAYER_SERVER_INFO, LookUp("getServerList"))
        .Add("thirdPartyId", kThirdPartyId)
        .Add("platformId", kPlatformId)
        .To(Settings::Get().serverUrl)
        .Send();
}

void CCPlayerServerLayer::UpdatePlayerServerInfo(const std::string& text) {
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    const std::string message = ZBase64::Decode(reply.Data().text("msg"));
    // Tested before Accept, so that the server's own explanation is what the player reads. The
    // same code with an empty message falls through to Accept like any other reply.
    if (reply.Code() == kMessage && !message.empty()) return Fail(message);
    if (!reply.Accept()) return removeFromParent();
    // An older list is better than none.
    if (!ParsePlayerServerInfos(reply.Data()["serverInfo"]) && Servers().empty()) {
        return Fail(kBadNetwork);
    }
    UpdateLayer();
    UpdateLastLoginInfo();
}

// The tip is posted as an event and the screen closes right after it, so opening the list again
// sends a new request.
void CCPlayerServerLayer::Fail(const std::string& text) {
    Post(EVENT_SHOW_TIP_MSG, text);
    removeFromParent();
}

void CCPlayerServerLayer::UpdateLayer() {
    // The table gets only a count; MakeServerSprite looks up each server in Servers() by its
    // index.
    m_pTable->Show(int(Servers().size()));
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

void CCPlayerServerLayer::UpdateLastLoginInfo() {
    // Without a known last server the prompt takes the panel's place, and the fields below are
    // left alone because there is nothing to fill them from.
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

void CCPlayerServerLayer::OnServerTapped(int index) {
    const PlayerServerInfo* server = ElementAt(Servers(), index);
    if (!server) return;
    PlayClick();
    // Stored before the login is tried, so this server is offered as the last one even if that
    // login fails.
    KGameRoot::s_pUserDefault->SetIntegerForKey(kLastServer, server->m_ServerId);
    LogInTo(*server);
    // Unlike the button for the last server, a tap in the list closes the screen.
    removeFromParent();
}

}  // namespace ZR
