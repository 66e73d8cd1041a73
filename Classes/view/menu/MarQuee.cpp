#include "Classes/view/menu/MarQuee.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/MastLayer.h"
#include "Classes/Common/TextTools.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/view/menu/MarQueeText.h"
#include "engine/action.h"

namespace ZR {

namespace {

constexpr int kRunsPerNews = 3;
constexpr float kNewsLeft = 40;      // room for the sign at the strip's left
constexpr float kNewsWidth = 0.85f;  // of the strip
constexpr float kUnfoldSeconds = 0.1f;

std::vector<MarQueeInfo>& News() {
    return Game().m_MarQueeInfos;
}

}  // namespace

MarQuee::MarQuee(ink::Bindings& names) {
    names.member("m_pMarQueeBg", m_pMarQueeBg);
}

void MarQuee::Initialization() {
    const ink::Size strip = m_pMarQueeBg->contentSize();
    const auto window = MastLayer::Create({kNewsWidth * strip.width, strip.height});
    window->setPosition(kNewsLeft, 0);
    m_pMarQueeBg->addChild(window);
    m_pMarQueeLabel = ink::Label::create("", Tools::kUsualFont, Tools::GetFontSize(24));
    m_pMarQueeLabel->setAnchor({0, 0.5f});
    m_pMarQueeLabel->setColor(ink::kYellow);
    window->addChild(m_pMarQueeLabel);
    m_pMarQueeBg->setScale(0);
}

void MarQuee::ParseMarQueeInfos(const ink::Json& news) {
    // The place in the list stays: the server's list grows, and its beginning has been shown.
    News().clear();
    for (const ink::Json& entry : news) {
        if (entry.isNull()) break;
        const ink::Json data = entry["data"];
        MarQueeInfo info;
        info.m_Type = entry.integer("type");
        info.m_Username2 = info.m_Username3 = ZBase64::Decode(data.text("username"));
        info.m_CardPackDefId = data.integer("cardPackDefId");
        info.m_SoulEquipmentDefId = data.integer("soulEquipmentDefId");
        info.m_Source = data.integer("source");
        info.m_SoulDefId = data.integer("soulDefId");
        info.m_Stars2 = info.m_Stars3 = data.integer("stars");
        News().push_back(info);
    }
}

bool MarQuee::ShowMarQUee() {
    if (m_MarQueeIndex >= News().size()) {
        News().clear();
        m_pMarQueeBg->runAction(ink::scaleTo(kUnfoldSeconds, 0));
        return false;
    }
    m_pMarQueeBg->runAction(ink::scaleTo(kUnfoldSeconds, 1));
    const std::string text = MarQueeText(News()[m_MarQueeIndex]);
    if (!text.empty()) m_pMarQueeLabel->setText(text);
    const ink::Size strip = m_pMarQueeBg->contentSize();
    m_pMarQueeLabel->setPosition(strip.width, strip.height / 2);
    const float way = strip.width + m_pMarQueeLabel->contentSize().width;
    m_pMarQueeLabel->stopAllActions();  // the run before may end in this very frame
    m_pMarQueeLabel->runAction(ink::moveBy(kSecondsPerRun, {-way, 0}));
    if (++m_MarQueeShowCount == kRunsPerNews) {
        ++m_MarQueeIndex;
        m_MarQueeShowCount = 0;
    }
    return true;
}

}  // namespace ZR
