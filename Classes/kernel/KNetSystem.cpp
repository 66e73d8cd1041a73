/*
 * Sends signed requests to the game server and hands the replies to registered handlers.
 * SendPacket completes the pack and gives it to Exchange, which queues it with the worker; Tick
 * later collects the answers, and Deliver calls the handlers of the pack's id. The clock offset in
 * the constants is shared by both directions: requests are stamped with it and replies correct it.
 */
#include "Classes/kernel/KNetSystem.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <string_view>

#include "Classes/Common/CMD5.h"
#include "Classes/Common/GuideTools.h"
#include "Classes/Common/MaskSecrets.h"
#include "Classes/Common/Settings.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/kernel/ServerConstants.h"
#include "Classes/records/PlayerData.h"
#include "engine/json.h"
#include "engine/log.h"

namespace ZR {

namespace {

std::string_view KeyOf(std::string_view param) {
    return param.substr(0, param.find('='));
}

void AppendEscaped(std::string& form, std::string_view param) {
    // Escaping starts at the first "=", so "a=1&2" becomes "a=1%262". Without a "=" find() gives
    // npos, which substr() would throw on; min() turns it into the size and the whole text counts
    // as key.
    const std::size_t value = std::min(param.find('='), param.size());
    form += param.substr(0, value);
    for (const char c : param.substr(value)) {
        if (c == '%')
            form += "%25";
        else if (c == '&')
            form += "%26";
        else if (c == '+')
            form += "%2B";
        else
            form += c;
    }
}

constexpr int kRequestExpired = 101;

HttpWorker::Post WritePost(const std::string& url, std::vector<std::string> params,
                           std::int64_t clockOffset) {
    const auto time = static_cast<std::uint32_t>(GetServerTime(clockOffset));
    // Added to this copy of the parameters only, so a repeated request gets a fresh time and not a
    // second one beside the old.
    params.push_back("requestTimestamp=" + std::to_string(time));
    HttpWorker::Post post{url, WriteSignedForm(std::move(params), Settings::Get().signingKey)};
    ink::log("request::%s%s", post.url.c_str(), MaskSecrets(post.body).c_str());
    return post;
}

// What we took for the server's time is wrong. While it isn't known, the next login asks for it.
void CorrectClock(std::int64_t offset) {
    if (ConstantInfo* rules = Game().m_pConstantInfo) rules->m_ServerTimeOffset = offset;
}

// Somebody may set the server's clock at any time. Replies tell it in whole seconds and were on
// their way for a while, so it doesn't follow each of them.
void KeepToServersClock(std::int64_t offset) {
    constexpr std::int64_t kSlack = 2;
    const std::int64_t known = GetConstants().m_ServerTimeOffset;
    // Zero on either side counts as unknown and changes nothing. With 100 known, 102 is still
    // within the slack and 103 replaces it.
    if (offset != 0 && known != 0 && std::abs(offset - known) > kSlack) CorrectClock(offset);
}

}  // namespace

std::string WriteSignedForm(std::vector<std::string> params, const std::string& signingKey) {
    // The sort is stable, so parameters with equal keys stay in the order they were added.
    std::stable_sort(params.begin(), params.end(), [](const std::string& a, const std::string& b) {
        return KeyOf(a) < KeyOf(b);
    });
    std::string form;
    std::string text;
    for (const std::string& param : params) {
        AppendEscaped(form, param);
        form += '&';
        text += param;
    }
    CMD5 digest;
    // For "b=2" and "a=1" the signed text is "a=1b=2" plus the key, without separators, while the
    // form reads "a=1&b=2&sign=" and the digest.
    digest.GenerateMD5(text + signingKey);
    return form + "sign=" + digest.ToString();
}

void KNetSystem::Release() {
    // The worker's callbacks hold this system's pointer, so it must not outlive the system. The
    // next SendPacket makes a new one.
    m_pWorker.reset();
    INetSystem::Release();
}

void KNetSystem::Tick() {
    INetSystem::Tick();
    if (!m_pWorker) return;
    for (const float progress : m_pWorker->TakeProgress())
        Post(EVENT_UPDATE_LOADING_LAYER, progress);
    ProcessDataPack();
}

void KNetSystem::SendPacket(DATA_PACK* pack, int reportGuideStep, const std::string& url) {
    // Deliver uses the id as an index into m_Handlers without checking it again.
    if (pack->id >= kPackCount) return;
    if (reportGuideStep != 0) AddGuideStep(*pack);
    pack->Add("versionId", Game().m_ClientVersion);

    if (!m_pWorker)
        m_pWorker = std::make_unique<HttpWorker>(
            HttpWorker::Options{.encodings = "gzip,deflate", .reportProgress = true});
    // The session id goes into this copy only; the caller's pack doesn't get it.
    DATA_PACK request = *pack;
    const PlayerData* player = Game().m_pPlayerData;
    if (player && !player->m_SessionId.empty()) request.Add("sessionId", player->m_SessionId);
    Exchange(url.empty() ? Game().m_ServerUrl : url, request);
}

// What the worker's thread needs of the game's state is copied here, as it may not read that.
void KNetSystem::Exchange(const std::string& url, const DATA_PACK& request, bool isRepeated) {
    m_pWorker->Send({
        [url, params = request.params, clockOffset = GetConstants().m_ServerTimeOffset] {
            return WritePost(url, params, clockOffset);
        },
        [=, this](const HttpWorker::Response& response) {
            const ink::Json answer = ink::Json::parse(response.body);
            if (answer.integer("code") == kRequestExpired) {
                // A first refusal takes over the offset that came with it and sends again. A
                // second one sets the offset to 0, unknown, and goes on below, so the handlers get
                // the refusal itself.
                CorrectClock(isRepeated ? 0 : response.clockOffset);
                if (!isRepeated) return Exchange(url, request, true);
            }
            if (answer) KeepToServersClock(response.clockOffset);  // no error page's
            DATA_PACK reply = request;
            // The reply keeps the id of its request, but its only parameter is the raw body, even
            // when that isn't JSON.
            reply.params = {response.body};
            Deliver(reply);
        },
    });
}

// Each step of the guide is reported once, by the first request that may carry it.
void KNetSystem::AddGuideStep(DATA_PACK& pack) const {
    KGlobalObject& global = Game();
    const int step = global.m_GuideStep;
    if (!global.m_GuideMode || step < 1 || step > Tools::kGuideFinished) return;
    // emplace() tells whether the step was new, so this both checks and marks it. It counts as
    // reported once added to a pack, before an answer comes.
    if (global.m_ReportedGuideSteps.emplace(step, 1).second) pack.Add("guideStep", step);
}

void KNetSystem::RegisterDataPack(unsigned id, PackHandler handler, unsigned userValue) {
    // Several handlers may share an id; they run in the order of their registration.
    if (id < kPackCount && handler) m_Handlers[id].emplace_back(std::move(handler), userValue);
}

void KNetSystem::ProcessDataPack() {
    if (m_pWorker) m_pWorker->HandOver();
}

void KNetSystem::Deliver(const DATA_PACK& reply) const {
    for (const auto& [handler, userValue] : m_Handlers[reply.id])
        handler(&reply, userValue);
}

}  // namespace ZR
