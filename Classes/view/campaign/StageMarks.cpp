#include "Classes/view/campaign/StageMarks.h"

#include <array>

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/TextTools.h"
#include "engine/action.h"

namespace ZR {

ink::Ref<ink::ParticleSystem> CreateBattleFire() {
    const auto fire = ink::ParticleSystem::create("CCParticleBattleFire.plist");
    fire->setScale(Tools::GetFontScalRate() / 2);
    return fire;
}

void SetPulse(ink::Node& item, bool pulses) {
    item.stopAllActions();
    item.setScale(1);
    if (!pulses) return;
    item.runAction(ink::repeatForever(ink::sequence({
        ink::easeIn(ink::scaleTo(0.5f, 1.2f, 0.8f), 0.4f),
        ink::easeIn(ink::scaleTo(0.2f, 0.85f, 1.15f), 0.4f),
        ink::easeElasticOut(ink::scaleTo(0.7f, 1), 0.2f),
        ink::delay(0.3f),
    })));
}

void RankSprite::ShowRank(int rank) {
    constexpr std::array kSeals{"zdpj-s.png", "zdpj-a.png", "zdpj-b.png", "zdpj-c.png"};
    setVisible(rank >= 1 && rank <= std::ssize(kSeals));
    if (isVisible()) setPicture(kSeals[rank - 1]);
}

BossHead::BossHead(Handler handler)
    : m_pHead(ink::Sprite::create()), m_pRiddle(ink::Sprite::create("ui-stage-riddle.png")) {
    setHandler(std::move(handler));
    m_pHead->setFlipX(true);
    setNormalImage(m_pHead);
    addChild(m_pRiddle, 1);
}

void BossHead::ShowBoss(int soul, bool isLocked) {
    m_pHead->setPicture(Tools::GetWuhunHeadImageNameByDefID(soul));
    m_pHead->setColor(isLocked ? ink::kBlack : ink::kWhite);
    m_pRiddle->setVisible(isLocked);
    setContentSize(m_pHead->contentSize());
    m_pHead->setPosition(contentSize().at({0.5f, 0.5f}));
    m_pRiddle->setPosition(m_pHead->position());
}

}  // namespace ZR
