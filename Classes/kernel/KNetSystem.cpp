#include "Classes/kernel/KNetSystem.h"

#include <algorithm>
#include <cstdint>
#include <string_view>

#include "Classes/Common/CMD5.h"
#include "Classes/Common/GuideTools.h"
#include "Classes/Common/MaskSecrets.h"
#include "Classes/Common/Settings.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/kernel/ServerConstants.h"
#include "Classes/records/PlayerData.h"
#include "engine/log.h"

namespace ZR {

namespace {

std::string_view KeyOf(std::string_view param) {
    return param.substr(0, param.find('='));
}

void AppendEscaped(std::string& form, std::string_view param) {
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

// What a request takes along of the game's state; the worker's thread may not read that itself.
struct Sender {
    std::string url;
    std::string sessionId;
    std::int64_t clockOffset = 0;
};

Sender CurrentSender(const std::string& url) {
    const KGlobalObject& global = Game();
    Sender sender;
    sender.url = url.empty() ? global.m_ServerUrl : url;
    if (global.m_pPlayerData) sender.sessionId = global.m_pPlayerData->m_SessionId;
    sender.clockOffset = GetConstants().m_ServerTimeOffset;
    return sender;
}

HttpWorker::Post WritePost(const Sender& sender, std::vector<std::string> params) {
    if (!sender.sessionId.empty()) params.push_back("sessionId=" + sender.sessionId);
    const auto time = static_cast<std::uint32_t>(GetServerTime(sender.clockOffset));
    params.push_back("requestTimestamp=" + std::to_string(time));
    HttpWorker::Post post{sender.url,
                          WriteSignedForm(std::move(params), Settings::Get().signingKey)};
    ink::log("request::%s%s", post.url.c_str(), MaskSecrets(post.body).c_str());
    return post;
}

}  // namespace

std::string WriteSignedForm(std::vector<std::string> params, const std::string& signingKey) {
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
    digest.GenerateMD5(text + signingKey);
    return form + "sign=" + digest.ToString();
}

void KNetSystem::Release() {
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
    if (pack->id >= kPackCount) return;
    if (reportGuideStep != 0) AddGuideStep(*pack);
    pack->Add("versionId", Game().m_ClientVersion);

    if (!m_pWorker)
        m_pWorker = std::make_unique<HttpWorker>(
            HttpWorker::Options{.encodings = "gzip,deflate", .reportProgress = true});
    DATA_PACK answer = *pack;
    m_pWorker->Send({
        [sender = CurrentSender(url), params = pack->params] { return WritePost(sender, params); },
        [this, answer = std::move(answer)](const HttpWorker::Response& response) mutable {
            answer.params = {response.body};
            Deliver(answer);
        },
    });
}

// Each step of the guide is reported once, by the first request that may carry it.
void KNetSystem::AddGuideStep(DATA_PACK& pack) const {
    KGlobalObject& global = Game();
    const int step = global.m_GuideStep;
    if (!global.m_GuideMode || step < 1 || step > Tools::kGuideFinished) return;
    if (global.m_ReportedGuideSteps.emplace(step, 1).second) pack.Add("guideStep", step);
}

void KNetSystem::RegisterDataPack(unsigned id, PackHandler handler, unsigned userValue) {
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
