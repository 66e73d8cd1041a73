#include "Classes/view/messages/AnnounceSprite.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/Screen.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Find.h"
#include "Classes/records/MessageInfo.h"
#include "Classes/records/PromptKinds.h"

namespace ZR {

ink::Ref<AnnounceSprite> AnnounceSprite::SpriteModelWithFile(int index) {
    const auto* notice = ElementAt(Game().m_AnnouncementInfos, index);
    if (!notice) return nullptr;
    const auto row = ink::make<AnnounceSprite>();
    row->setPicture(kPicture);
    const ink::Size size = row->contentSize();
    Tools::AddLabel(*row, notice->m_Subject, size.at({0.5f, 0.958f}),
                    {.size = 12, .anchor = {0.5f, 1}});
    Tools::AddLabel(*row, notice->m_Body, {5 * Tools::GetFontScalRate(), 0.832f * size.height},
                    {.size = 10,
                     .color = ink::kYellow,
                     .anchor = {0, 1},
                     .box = {0.978f * size.width, 0.82f * size.height}});
    Tools::AddLabel(*row, notice->m_Footer, {size.width - 10, 10},
                    {.size = 10, .color = ink::kRed, .anchor = {1, 0}});
    return row;
}

ink::Rect AnnounceSprite::GetCollisionRect() const {
    constexpr ink::Point middle{0.5f, 0.5f};
    if (!parent()) return boundingBox();
    return Tools::GetNodeSpaceRect(*this, middle,
                                   Tools::GetNodeSpaceRect(*parent(), middle).origin);
}

void AnnounceSprite::CallMenuBack() {
    PlayClick();
    Post(EVENT_SHOW_SOUL_INFO_LAYER, 1, SOUL_INFO_OF_DEFINITION);
}

}  // namespace ZR
