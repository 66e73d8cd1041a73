/*
 * Draws the cells for building statues: a place for a piece with its count, and a statue that is
 * bright when chosen and dark otherwise. A piece's place is filled once from the game's
 * m_pStoneCreateInfo and then keeps its own count, which UpdateAmount lowers without touching that
 * record.
 */
#include "Classes/view/strengthen/BuildSprites.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Find.h"
#include "Classes/records/StoneStorage.h"

namespace ZR {

// --- StonePieceSprite ---------------------------------------------------------------------------

ink::Ref<StonePieceSprite> StonePieceSprite::SpriteModelWithFile(int index) {
    const auto place = ink::make<StonePieceSprite>();
    const StoneCreateInfo* info = Game().m_pStoneCreateInfo;
    const auto* piece = info ? ElementAt(info->m_StoneFighterPieceInfo, index) : nullptr;
    if (piece && piece->m_Amount > 0) {
        place->m_StonePieceAmount = piece->m_Amount;
        place->ShowPiece(piece->m_StoneFighterPieceDefId);
    } else {
        place->ShowEmpty();
    }
    return place;
}

// Going from 1 to 0 writes "0" first; without showsZero the picture is then replaced by the empty
// place. At 0 a further call changes nothing.
void StonePieceSprite::UpdateAmount(bool showsZero) {
    if (m_StonePieceAmount == 0) return;
    --m_StonePieceAmount;
    // The label is missing when ShowPiece refused the piece's number; the count still goes down
    // then.
    if (m_pPieceNumber) ShowAmount();
    if (m_StonePieceAmount == 0 && !showsZero) ShowEmpty();
}

void StonePieceSprite::ShowPiece(int piece) {
    if (piece < 1 || piece > kPiecesPerStatue * kStatueKinds) return;
    const auto picture = ink::Sprite::create(Tools::GetStonePieceImgNameByDefID(piece));
    addChild(picture);

    // Badge and label are children of the picture, so they share its coordinates and leave with it
    // in ShowEmpty.
    const auto badge = Tools::AddAt(*picture, ink::Sprite::create("qh-shuzi.png"), {1, 0});
    m_pPieceNumber = Tools::AddLabel(*picture, "", badge->position(), {8, ink::kBlack});
    ShowAmount();
}

void StonePieceSprite::ShowAmount() {
    constexpr float kRoom = 22;  // on the badge
    Tools::WriteInRoom(*m_pPieceNumber, std::to_string(m_StonePieceAmount), kRoom);
}

void StonePieceSprite::ShowEmpty() {
    removeAllChildren();
    addChild(ink::Sprite::create("qiang.png"));
}

// --- StrongSprite -------------------------------------------------------------------------------

ink::Ref<StrongSprite> StrongSprite::SpriteModelWithFile(int index, bool isChosen) {
    const auto cell = ink::make<StrongSprite>();
    cell->setPicture(kGround);
    // The index counts from 0 and the kinds of statue from 1.
    cell->m_pStatue = ink::Sprite::create(Tools::GetStoneImageName(index + 1, 1));
    Tools::AddAt(*cell, cell->m_pStatue, {0.5f, 0.5f});
    cell->SetChosen(isChosen);
    return cell;
}

void StrongSprite::SetChosen(bool isChosen) {
    m_pStatue->setColor(isChosen ? ink::kWhite : ink::Color{35, 35, 35});
}

}  // namespace ZR
