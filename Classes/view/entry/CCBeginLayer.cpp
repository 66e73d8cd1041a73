/*
 * Fades the logo out, asks the server about the version and acts on the answer. UpdateBeginInfo
 * either posts the event for the login scene or raises a tip with a single button, which repeats
 * the request or starts the download. What the server said is kept in members, so a later refusal
 * can still offer an address learnt from an earlier reply.
 */
#include "Classes/view/entry/CCBeginLayer.h"

#include <algorithm>

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/kernel/Channel.h"
#include "engine/action.h"

namespace ZR {

namespace {

constexpr float kLogoSeconds = 2.5f;
constexpr float kFadeSeconds = 1;

const bool registered = RegisterScreen<CCBeginLayer>({
    .name = "CCBeginLayer",
    .replies = {{PACK_BEGIN_INFO, &CCBeginLayer::UpdateBeginInfo}},
});

}  // namespace

void CCBeginLayer::Initialization() {
    // The logo stands for 2.5 seconds and fades for one, so DoNext runs after 3.5.
    m_pCompanyLogo->runAction(ink::sequence({ink::delay(kLogoSeconds), ink::fadeTo(kFadeSeconds, 0),
                                             ink::call({this, &CCBeginLayer::DoNext})}));
}

// Runs once, as it removes the logo and the background; asking again goes straight to
// RequestBeginInfo.
void CCBeginLayer::DoNext() {
    m_pCompanyLogo->removeFromParent();
    m_pBgLayerGradient->removeFromParent();
    RequestBeginInfo();
}

void CCBeginLayer::RequestBeginInfo() {
    ServerRequest(PACK_BEGIN_INFO, LookUp("checkVersion"))
        .Add("thirdPartyId", kThirdPartyId)
        .Add("platformId", kPlatformId)
        .Send();
}

void CCBeginLayer::UpdateBeginInfo(const std::string& text) {
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    if (!reply.IsReadable()) return ShowTimeOutMsg();
    if (!reply.Succeeded()) {
        return ShowCheckVersionMsg(Tools::GetErrorMessageTextByKey(reply.Code()));
    }
    // A success without data leaves the members as earlier replies set them.
    if (const ink::Json& data = reply.Data()) {
        m_VersionId = data.text("versionId");
        m_Url = ZBase64::Decode(data.text("url"));
        m_Message = ZBase64::Decode(data.text("msg"));
    }
    if (IsNewer(m_VersionId, Game().m_ClientVersion)) {
        ShowCheckVersionMsg(m_Message);
    } else {
        Post(EVENT_SHOW_LOGIN_SCENCE);
    }
}

bool CCBeginLayer::IsNewer(const std::string& version, const std::string& than) {
    std::vector<std::string> offered = StringUtil::Split(version, ".");
    std::vector<std::string> present = StringUtil::Split(than, ".");
    const std::size_t parts = std::max(offered.size(), present.size());
    // The shorter version is filled up with empty parts, which count as 0, so "1.2" and "1.2.0"
    // are equal and neither is newer.
    offered.resize(parts);
    present.resize(parts);
    // The present version comes first: if it sorts before the offered one, that is newer. Parts
    // compare as numbers, so "1.10" is newer than "1.9", since 9 < 10, though as text it would
    // sort the other way.
    return std::ranges::lexicographical_compare(present, offered, {}, StringUtil::IntValue,
                                                StringUtil::IntValue);
}

void CCBeginLayer::ShowTimeOutMsg() {
    OfferToAskAgain(kBadNetwork);
}

void CCBeginLayer::OfferToAskAgain(const std::string& text) {
    ShowTip(text, {"重新加载", {this, &CCBeginLayer::RequestBeginInfo}});
}

void CCBeginLayer::ShowCheckVersionMsg(const std::string& text) {
    // A refusal may come before the server has ever told where the newer client is.
    if (m_Url.empty()) return OfferToAskAgain(text);
    // The button raises the tip again with the address added. Its text is built from m_Message,
    // not from the text shown, so repeated taps don't make it longer.
    ShowTip(text, {"前往下载", {this, [this] {
                                    Post(EVENT_DO_UPDATE_APP_PACKET, m_Url);
                                    // Where nothing installs it, the player goes there himself.
                                    ShowCheckVersionMsg(m_Message + "\n" + m_Url);
                                }}});
}

void CCBeginLayer::ShowTip(const std::string& text, MessageWindow::Button button) {
    // There is no close button, so the player gets on only through the button that the caller
    // passes.
    MessageWindow::Show(*this, {.text = text,
                                .buttons = {std::move(button)},
                                .hasClose = false,
                                .shade = 200,
                                .isAnimated = false});
}

}  // namespace ZR
