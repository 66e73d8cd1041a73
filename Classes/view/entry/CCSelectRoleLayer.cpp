/*
 * Lets the player choose a portrait and a name and asks the server to create the role. The
 * portrait's index from 0 to 5 is the shared key: the sex, the widget names and the avatar id are
 * all worked out from it. The go button checks the name and opens a window to confirm it, and only
 * a yes there sends the request. An accepted reply stores the avatar id and starts the intro,
 * while a refused one leaves the screen open for another try.
 */
#include "Classes/view/entry/CCSelectRoleLayer.h"

#include <algorithm>

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/BackToTitle.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/records/PlayerData.h"
#include "Classes/services/DeviceServices.h"
#include "Classes/widgets/EditBoxes.h"
#include "Classes/widgets/MessageWindow.h"
#include "engine/random.h"
#include "engine/utf8.h"

namespace ZR {

namespace {

// Also splits an index into sex and place: portrait 4 gives 4 / 3 = 1, a woman, and 4 % 3 + 1 = 2,
// the second of them.
constexpr int kMen = 3;                            // the first portraits; women follow
constexpr ink::Point kInputPlace{0.704f, 0.291f};  // parts of the background's size
constexpr unsigned kShortestName = 2;
constexpr unsigned kLongestName = 7;
constexpr const char* kOnlyChinese = "亲，昵称只能输入2~7个汉字，不可以输入英文或数字哦！";

const bool registered = RegisterScreen<CCSelectRoleLayer>({
    .name = "CCSelectRoleLayer",
    .touch = {.takesTouches = false},
    .replies = {{PACK_SELECT_ROLE_INFO, &CCSelectRoleLayer::UpdateSelectRoleInfo}},
    .layout = "CCSelectRole.ccbi",
});

// --- Suggested names ----------------------------------------------------------------------------

// The tables are longer than what is drawn from them.
struct NameTable {
    TableId id;
    int rows;           // for the surname and the three parts
    int rowsWithGiven;  // for the given name that takes their place
};
// Indexed by sex, so the men's table must stay first.
constexpr NameTable kNames[] = {{TABLE_NICK_NAME_MAN, 131, 101}, {TABLE_NICK_NAME_WOMEN, 202, 4}};
// The column of the given name; column 0 holds the surname and columns 1 to 3 the parts.
constexpr int kGivenName = 4;

std::string RandomNameElment(const NameTable& names, int column) {
    const KTableFile* table = KGameRoot::s_pConfigSystem->GetTableFile(names.id);
    // A missing or empty table gives an empty text. Without this test an empty one would ask for a
    // random number between 0 and -1.
    if (!table || table->GetRecordsNum() == 0) return "";
    const int cap = column == kGivenName ? names.rowsWithGiven : names.rows;
    const int line = ink::randomInt(0, std::min(table->GetRecordsNum(), cap) - 1);
    return table->FindFieldByLine(line).Text(static_cast<std::size_t>(column));
}

// Three parts of which two are alike would sound odd.
std::string RandomName(const NameTable& names) {
    const std::string surname = RandomNameElment(names, 0);
    const std::string b = RandomNameElment(names, 1);
    const std::string c = RandomNameElment(names, 2);
    const std::string d = RandomNameElment(names, 3);
    // One matching pair is enough to drop all three parts. Empty parts match too, so without a
    // table the whole name comes out empty and the player has to type one.
    if (b == c || b == d || c == d) return surname + RandomNameElment(names, kGivenName);
    return surname + b + c + d;
}

}  // namespace

CCSelectRoleLayer::CCSelectRoleLayer() {
    // The names follow a pattern that the layout has to share. For i = 4 they are m_pMenuWoman2,
    // m_pMenuItem5Normal, m_pMenuItem5Selected, m_pGirl2flagSprite and OnMenuItemWoman2Clicked:
    // the items count through all six, the others start again for each sex.
    for (int i = 0; i < kRoles; ++i) {
        Portrait& portrait = m_Portraits[i];
        const std::string order = std::to_string(i + 1);
        const std::string ofSex = std::to_string(i % kMen + 1);
        const std::string menu = (i < kMen ? "Man" : "Woman") + ofSex;
        Bind().member("m_pMenu" + menu, portrait.menu);
        Bind().member("m_pMenuItem" + order + "Normal", portrait.normal);
        Bind().member("m_pMenuItem" + order + "Selected", portrait.selected);
        Bind().member((i < kMen ? "m_pBoy" : "m_pGirl") + ofSex + "flagSprite", portrait.flag);
        Bind().menuItem("OnMenuItem" + menu + "Clicked",
                        {this, [this, i] { OnPortraitClicked(i); }});
    }
    using Layer = CCSelectRoleLayer;
    Bind().menuItem("OnMenuItemGoClicked", {this, &Layer::OnMenuItemGoClicked});
    Bind().menuItem("OnMenuItemChangeNameClicked", {this, &Layer::OnMenuItemChangeNameClicked});
    Bind().menuItem("OnMenuItemBackClicked", {this, &Layer::OnMenuItemBackClicked});
}

void CCSelectRoleLayer::Initialization() {
    ShowMenuItem(m_RoleIndex);
    // The box has to exist before ShowRandomName writes into it.
    AddRoleNameInput();
    ShowRandomName(m_RoleIndex / kMen);
}

void CCSelectRoleLayer::AddRoleNameInput() {
    m_pRoleNameInput = CreateEditBox();
    // The box is a child of the layer and not of the background, so the background's corner is
    // added to the place within it. With the corner at (0, 0) and a size of 1000 by 600 the box
    // lies at (704, 174.6).
    m_pRoleNameInput->setPosition(m_pBgSprite->boundingBox().origin +
                                  m_pBgSprite->contentSize().at(kInputPlace));
    m_pRoleNameInput->setFontColor(ink::kWhite);
    addChild(m_pRoleNameInput);
}

// --- Portrait and name --------------------------------------------------------------------------

void CCSelectRoleLayer::ShowMenuItem(int role) {
    for (int i = 0; i < kRoles; ++i) {
        m_Portraits[i].normal->setVisible(i != role);
        m_Portraits[i].selected->setVisible(i == role);
        m_Portraits[i].flag->setVisible(i != role);
    }
    // Pictures are numbered from 1, portraits from 0.
    m_pBigSprite->setPicture(Tools::GetRoleImageName(role + 1));
}

void CCSelectRoleLayer::OnPortraitClicked(int role) {
    PlayClick();
    // Compared before m_RoleIndex changes. A new name is drawn only when the sex changes: going
    // from 3 to 5 keeps what is in the box, going from 3 to 2 replaces it, even if the player
    // typed it.
    if (role / kMen != m_RoleIndex / kMen) ShowRandomName(role / kMen);
    m_RoleIndex = role;
    ShowMenuItem(role);
}

void CCSelectRoleLayer::OnMenuItemChangeNameClicked() {
    PlayClick();
    ShowRandomName(m_RoleIndex / kMen);
}

void CCSelectRoleLayer::ShowRandomName(int sex) {
    m_pRoleNameInput->setText(RandomName(kNames[sex]));
}

bool CCSelectRoleLayer::CheckRoleName() {
    const std::string name = m_pRoleNameInput->text();
    // Counts characters and not bytes: seven Chinese characters take 21 bytes in UTF-8 but have
    // length 7.
    const unsigned length = Tools::utf8_len(name);
    // Comes ahead of the length test, which an empty name would fail as well, so that it gets its
    // own message.
    if (name.empty()) {
        Post(EVENT_SHOW_TIP_MSG, "昵称不能为空，请重新输入!");
    } else if (length < kShortestName || length > kLongestName) {
        Post(EVENT_SHOW_TIP_MSG, kOnlyChinese);
    } else if (!Tools::CheckInputIsLawful(name)) {
        Post(EVENT_SHOW_TIP_MSG, "亲，您的昵称包含敏感字符，还是换一个吧！");
    } else if (!Tools::CheckChineseText(name) || !ink::isReadable(name)) {
        // Only this failure clears the box; after the others the player can correct what is there.
        m_pRoleNameInput->setText("");
        Post(EVENT_SHOW_TIP_MSG, kOnlyChinese);
    } else {
        return true;
    }
    return false;
}

void CCSelectRoleLayer::OnTipClosed() {
    // The box is disabled while the name waits to be confirmed, and a tip that closes then must
    // not start the typing again.
    if (m_pRoleNameInput->isEnabled()) m_pRoleNameInput->startEditing();
}

// --- Creating the role --------------------------------------------------------------------------

void CCSelectRoleLayer::OnMenuItemGoClicked() {
    PlayClick();
    m_pRoleNameInput->stopEditing();  // nothing is typed beneath a tip
    // OKRoleNameTip uses the player's data without a test of its own, so the window may open only
    // when they exist.
    if (CheckRoleName() && Game().m_pPlayerData) ShowRoleNameTip();
}

void CCSelectRoleLayer::OnMenuItemBackClicked() {
    PlayClose();
    BackToTitle();
}

void CCSelectRoleLayer::ShowRoleNameTip() {
    using Layer = CCSelectRoleLayer;
    constexpr auto silent = [] {};
    MessageWindow::Show(*this,
                        {.text = "“" + m_pRoleNameInput->text() +
                                 "”很适合亲哟！不过一旦使用就不能轻易更改了，是否要用这个昵称吗？",
                         .buttons = {{"是", {this, &Layer::OKRoleNameTip}, silent},
                                     {"否", {this, &Layer::CancleRoleNameTip}, silent}},
                         .closed = {this, &Layer::CloseRoleNameTip},
                         .textPlace = MessageWindow::TextPlace::Upper,
                         .isAnimated = false,
                         .closeSound = silent});
    // Both buttons and the closing of the window lead to CloseRoleNameTip, which enables the box
    // again. Any new way out has to do the same, or the name can't be edited any more.
    m_pRoleNameInput->setEnabled(false);  // nothing is typed into a name that is being decided on
}

void CCSelectRoleLayer::CloseRoleNameTip() {
    m_pRoleNameInput->setEnabled(true);
}

void CCSelectRoleLayer::CancleRoleNameTip() {
    // The box must be enabled before editing starts in it.
    CloseRoleNameTip();
    m_pRoleNameInput->startEditing();
}

void CCSelectRoleLayer::OKRoleNameTip() {
    CloseRoleNameTip();
    PlayerData& player = *Game().m_pPlayerData;
    // The name stays encoded until the home city's reply brings it back.
    int avatar = player.m_AvatarId;
    // The new avatar id goes into the request but not yet into the player's data. If it were
    // stored here, a try after a refusal would skip this branch and send the refused name again.
    // Portrait 3 is sent as avatar 4.
    if (avatar == 0) {
        player.m_Name = ZBase64::Encode(m_pRoleNameInput->text());
        avatar = m_RoleIndex + 1;
    }
    ServerRequest(PACK_SELECT_ROLE_INFO, "createRole")
        .User()
        .WithOwnWayOut()
        .Add("name", player.m_Name)
        .Add("avatarId", avatar)
        .Send();
}

void CCSelectRoleLayer::UpdateSelectRoleInfo(const std::string& text) {
    const ServerReply reply(text);
    // A reply without a code leaves open what the server did, so the tip leads back to the login.
    // A refusal with a code keeps the player here to choose again.
    if (!reply.HasCode()) {
        ShowTip(kBadNetwork);
    } else if (reply.Accept()) {
        EnterStory();
    }
}

void CCSelectRoleLayer::EnterStory() {
    PlayerData& player = *Game().m_pPlayerData;
    // Stored only now that the server has accepted the role; from here on the id is no longer 0,
    // the mark of a player without one.
    player.m_AvatarId = m_RoleIndex + 1;
    // No more names are drawn after this, so both tables that the suggestions opened can go.
    for (const NameTable& names : kNames)
        KGameRoot::s_pConfigSystem->CloseTableFile(names.id);
    RecordEvent("注册事件触发", "注册事件触发userId_" + player.m_UserId + "_注册事件触发avatarId_" +
                                    std::to_string(player.m_AvatarId));
    removeFromParent();
    CCCGHelper::DoCG(CCCGHelper::START);
}

// Whether the role exists is anybody's guess: the login finds out.
void CCSelectRoleLayer::ShowTip(const std::string& text) {
    // The button and the closing of the window share this callback, so either way out ends at the
    // login.
    const ink::Callback<> leave{this, [] { Post(EVENT_SHOW_LOGIN_SCENCE); }};
    MessageWindow::Show(*this, {.text = text,
                                .buttons = {{kCaptionOK, leave}},
                                .closed = leave,
                                .shade = 0,
                                .textPlace = MessageWindow::TextPlace::Upper,
                                .isAnimated = false});
}

}  // namespace ZR
