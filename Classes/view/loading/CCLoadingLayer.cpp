#include "Classes/view/loading/CCLoadingLayer.h"

#include <algorithm>

#include "Classes/Common/StringUtil.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "engine/action.h"

namespace ZR {

CCLoadingLayer::~CCLoadingLayer() {
    // The ground is the largest picture of all and isn't needed again soon.
    ink::TextureCache::instance().remove("bg-loading.jpg");
    ink::TextureCache::instance().removeUnused();
}

CCLoadingLayer* CCLoadingLayer::Shown() {
    auto* layer = KGlobalObject::Live<CCLoadingLayer>();
    const bool isCurrent = layer && layer->parent() == GameEventProcessCenter::g_pScene.get();
    return isCurrent ? layer : nullptr;
}

void CCLoadingLayer::Initialization() {
    const float max = Game().m_LoadingProgress;
    if (max != 0) m_MaxProgress = max;
    m_MarkStartPos = m_pLoadingMark->position();
    m_BarRect = m_pLoadingBar->textureRect();
    m_pLoadingMark->runAction(ink::repeatForever(ink::rotateBy(0.08f, 15)));
    UpdateLoading(0);
}

void CCLoadingLayer::UpdateLoading(double value, bool removeWhenFull) {
    const auto progress = static_cast<float>(value);
    const float part = m_MaxProgress > 0 ? std::clamp(progress / m_MaxProgress, 0.f, 1.f) : 0;
    const float width = m_BarRect.size.width * part;
    m_pLoadingBar->setTextureRect({m_BarRect.origin, {width, m_BarRect.size.height}});
    const ink::Point mark = m_MarkStartPos + ink::Point{width, 0};
    m_pLoadingMark->setPosition(mark);
    m_pLoadingParticle->setPosition(mark.x * 0.99f, mark.y);
    if (progress >= m_MaxProgress && removeWhenFull) {
        scheduleOnce(
            "full", [this](float) { RemoveLoading(); }, 0.1f);
    }
}

void CCLoadingLayer::UpdataTip(const std::string& text) {
    std::vector<std::string> lines = StringUtil::Split(text, "#\t\n ");
    lines.resize(std::max<std::size_t>(lines.size(), 2));
    m_pTipLabel1->setText(lines[0]);
    m_pTipLabel2->setText(lines[1]);
}

namespace {

void ShowLoadingLayer(const EVENT& event) {
    float& max = Game().m_LoadingProgress;
    max = event.Float(0, max);
    if (!CCLoadingLayer::Shown()) GameEventProcessCenter::OpenScreen("CCLoadingLayer", Z_LOADING);
}

void ShowLoadingScence(const EVENT& event) {
    GameEventProcessCenter::SwitchToEmptyScene();
    ShowLoadingLayer(event);
}

// An event for the loading layer that is shown; without one it means nothing.
bool HandleShown(EventId id, void (*handler)(CCLoadingLayer& layer, const EVENT& event)) {
    return HandleEvent(id, [handler](const EVENT& event) {
        if (CCLoadingLayer* layer = CCLoadingLayer::Shown()) handler(*layer, event);
    });
}

const bool registered =
    RegisterScreen<CCLoadingLayer>(
        {.name = "CCLoadingLayer", .touch = {.priority = TOUCH_SCREEN}}) &&
    HandleEvent(EVENT_SHOW_LOADING_SCENCE, ShowLoadingScence) &&
    HandleEvent(EVENT_SHOW_LOADING_LAYER, ShowLoadingLayer) &&
    HandleShown(
        EVENT_RESET_LOADING_PROGRESS_VALUE_MAX,
        [](CCLoadingLayer& layer, const EVENT& event) { layer.SetMaxProgress(event.Float(0)); }) &&
    HandleShown(EVENT_UPDATE_LOADING_LAYER,
                [](CCLoadingLayer& layer, const EVENT& event) {
                    layer.UpdateLoading(event.Float(0), event.Int(1, 1) == 1);
                }) &&
    HandleShown(EVENT_REMOVE_LOADING_LAYER,
                [](CCLoadingLayer& layer, const EVENT&) { layer.RemoveLoading(); }) &&
    HandleShown(EVENT_UPDATA_LOADING_LAYER_TIP,
                [](CCLoadingLayer& layer, const EVENT& event) { layer.UpdataTip(event.Text(0)); });

}  // namespace
}  // namespace ZR
