#include "Classes/view/messages/AnnounceSprite.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/Screen.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Find.h"
#include "Classes/records/MessageInfo.h"

namespace ZR {

ink::Ref<AnnounceSprite> AnnounceSprite::SpriteModelWithFile(int index) {
    const auto* notice = ElementAt(Game().m_AnnouncementInfos, index);
    if (!notice) return nullptr;
    const auto row = ink::make<AnnounceSprite>();
    row->setPicture(kPicture);
    const ink::Size size = row->contentSize();
    row->AddLabel(notice->m_Subject, 12, ink::kWhite, {0.5f, 1}, size.at({0.5f, 0.958f}));
    ink::Label& body = row->AddLabel(notice->m_Body, 10, ink::kYellow, {0, 1},
                                     {5 * Tools::GetFontScalRate(), 0.832f * size.height});
    body.setDimensions({0.978f * size.width, 0.82f * size.height});
    body.setHorizontalAlignment(ink::HAlign::Left);
    row->AddLabel(notice->m_Footer, 10, ink::kRed, {1, 0}, {size.width - 10, 10});
    return row;
}

ink::Label& AnnounceSprite::AddLabel(const std::string& text, float designSize, ink::Color color,
                                     ink::Point anchor, ink::Point place) {
    const auto label = Tools::CreateLabel(text, designSize);
    label->setColor(color);
    label->setAnchor(anchor);
    label->setPosition(place);
    addChild(label);
    return *label;
}

ink::Rect AnnounceSprite::GetCollisionRect() const {
    constexpr ink::Point middle{0.5f, 0.5f};
    if (!parent()) return boundingBox();
    return Tools::GetNodeSpaceRect(*this, middle,
                                   Tools::GetNodeSpaceRect(*parent(), middle).origin);
}

void AnnounceSprite::CallMenuBack() {
    PlayClick();
    Post(EVENT_SHOW_SOUL_INFO_LAYER, 1, 2);
}

}  // namespace ZR
