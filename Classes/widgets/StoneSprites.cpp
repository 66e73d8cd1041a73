#include "Classes/widgets/StoneSprites.h"

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Find.h"
#include "Classes/records/StoneSpriteInfo.h"
#include "Classes/records/StoneStorage.h"

namespace ZR {

namespace {

constexpr float kBadgePlace = 1.28f;  // in widths of the badge
// On the ground, name and level share a line on the front of the cell, clear of the next row.
constexpr ink::Point kNameEnd{56, -6};
constexpr ink::Point kLevelEnd{85, -6};
constexpr float kStepHeight = 6;

}  // namespace

// --- StoneSprite --------------------------------------------------------------------------------

ink::Rect StoneSprite::GetCollisionRect() const {
    const ink::Size size = m_pStone->contentSize();
    const ink::Point middle = position() + m_pStone->position();
    return {middle - ink::Point{size.width / 2, size.height / 2}, size};
}

void StoneSprite::ShowStone(int kind, int level) {
    m_pStone = ink::Sprite::create(Tools::GetStoneImageName(kind, level));
    if (kind != 0) addChild(m_pStone);
}

void StoneSprite::AddLevel(float fontSize) {
    m_pStoneLevelBg = ink::Sprite::create("qh-shuzi.png");
    m_pStoneLevelNumber = Tools::CreateLabel(std::to_string(m_StoneLevel), fontSize);
    m_pStoneLevelNumber->setColor(ink::kBlack);
    for (const ink::Ref<ink::Node>& part :
         {ink::Ref<ink::Node>(m_pStoneLevelBg), ink::Ref<ink::Node>(m_pStoneLevelNumber)}) {
        part->setPosition(m_pStoneLevelBg->contentSize().width * kBadgePlace, 0);
        m_pStone->addChild(part);
    }
}

// --- StoneStateSprite ---------------------------------------------------------------------------

ink::Ref<StoneStateSprite> StoneStateSprite::SpriteModelWithNameAndLevel(int kind, int level) {
    const auto statue = ink::make<StoneStateSprite>();
    statue->ShowStone(kind, level);
    return statue;
}

ink::Ref<StoneStateSprite> StoneStateSprite::SpriteModelWithNameAndLevel(int kind, int level,
                                                                         int number,
                                                                         std::string id) {
    const auto statue = ink::make<StoneStateSprite>();
    statue->m_StoneDefId = kind;
    statue->m_StoneLevel = level;
    statue->m_SpriteNumber = number;
    statue->m_StoneId = std::move(id);
    statue->ShowStone(kind, level);
    statue->AddLevel(8);
    return statue;
}

void StoneStateSprite::ShowHurtAnimation() {
    m_pStone->runAction(
        ink::sequence({ink::tintTo(0.1f, {255, 110, 110}), ink::delay(0.08f),
                       ink::call({this, [](ink::Node* stone) { stone->setColor(ink::kWhite); }})}));
}

void StoneStateSprite::ShowDeadAnimation() {
    m_pStone->setColor(ink::kWhite);
    m_pStone->runAction(
        ink::sequence({ActionUtil::PlaySheet("sxx-yanwu", 4),
                       ink::call({this, [this](ink::Node*) { removeFromParent(); }})}));
}

// --- PushStoneStateSprite -----------------------------------------------------------------------

ink::Ref<PushStoneStateSprite> PushStoneStateSprite::SpriteModelWithNameAndLevel(int number,
                                                                                 int place) {
    const auto statue = ink::make<PushStoneStateSprite>();
    statue->m_SpriteNumber = number;
    if (!statue->ReadRecord(place)) return nullptr;
    statue->ShowStone(statue->m_StoneDefId, statue->m_StoneLevel);
    statue->AddLevel(10);

    const auto name =
        Tools::CreateLabel(Tools::GetStoneNameByDefID(statue->m_StoneDefId) + "石像", 10);
    name->setAnchor({1, 0.5f});
    name->setPosition(kNameEnd);
    name->setColor(ink::kYellow);
    statue->m_pStone->addChild(name);
    statue->m_pStoneName = name;
    statue->update(place);
    return statue;
}

bool PushStoneStateSprite::ReadRecord(int place) {
    const KGlobalObject& game = Game();
    const auto read = [this](const auto* record) {
        if (!record) return false;
        m_StoneDefId = record->m_StoneFighterDefId;
        m_StoneLevel = record->m_Level;
        m_StoneId = record->m_StoneFighterId;
        return true;
    };
    if (place != ON_GROUND) {
        const PushStoneInitInfo* page = game.m_pPushStoneInitInfo;
        return page && read(ElementAt(page->m_PageStoneFighterInfo, m_SpriteNumber));
    }
    const StoneSpriteInfo* record = ElementAt(game.m_StoneSpriteInfos, m_SpriteNumber);
    if (!read(record)) return false;
    m_XOfGround = record->m_X;
    m_YOfGround = record->m_Y;
    return true;
}

void PushStoneStateSprite::update(int place) {
    if (place != ON_GROUND && place != IN_STORAGE) return;
    const bool onGround = place == ON_GROUND;
    const float badge = m_pStoneLevelBg->contentSize().width;
    m_pStone->setPosition(0, onGround ? kStepHeight : 0);
    m_pStoneName->setVisible(onGround);
    m_pStoneLevelBg->setVisible(!onGround);
    m_pStoneLevelNumber->setAnchor({onGround ? 1 : 0.5f, 0.5f});
    m_pStoneLevelNumber->setPosition(onGround ? kLevelEnd : ink::Point{badge * kBadgePlace, 0});
    m_pStoneLevelNumber->setColor(onGround ? ink::kYellow : ink::kBlack);
}

}  // namespace ZR
