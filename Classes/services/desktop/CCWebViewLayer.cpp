#include "Classes/services/desktop/CCWebViewLayer.h"

#include <algorithm>
#include <utility>

#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "engine/label.h"

namespace ZR {

namespace {

struct Style {
    float fontSize;
    ink::Color color;
    ink::HAlign alignment;
    float above;  // space
    const char* mark;
};

const Style& StyleOf(PageLine::Kind kind) {
    static constexpr Style styles[] = {
        {30, {0x8f, 0x23, 0x18}, ink::HAlign::Center, 0, ""},
        {25, {0x8f, 0x23, 0x18}, ink::HAlign::Left, 16, ""},
        {22, {0x3a, 0x24, 0x16}, ink::HAlign::Left, 6, "· "},
        {22, {0x3a, 0x24, 0x16}, ink::HAlign::Left, 8, ""},
    };
    return styles[kind];
}

const bool registered = RegisterScreen<CCWebViewLayer>({
    .name = "CCWebViewLayer",
    // It comes when the page does and lies over whatever is open then; only tips cover it.
    .touch = {.priority = TOUCH_BEFORE_GUIDE},
});

}  // namespace

CCWebViewLayer::CCWebViewLayer() {
    Bind().menuItem("OnMenuItemCloseClicked", {this, &CCWebViewLayer::OnMenuItemCloseClicked});
}

void CCWebViewLayer::Initialization() {
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

void CCWebViewLayer::ShowPage(const std::vector<PageLine>& lines) {
    const ink::Ref<ink::ClipNode> view = ink::ClipNode::create();
    const ink::Size size = m_pPagePlace->contentSize();
    view->setContentSize(size);
    m_pPage = ink::Node::create();
    m_pPage->setPosition(0, size.height);
    m_PageHeight = 0;
    for (const PageLine& line : lines) {
        const Style& style = StyleOf(line.kind);
        const auto label = ink::Label::create(style.mark + line.text, "", style.fontSize);
        label->setColor(style.color);
        label->setHorizontalAlignment(style.alignment);
        label->setDimensions({size.width, 0});
        label->setAnchor({0, 1});
        label->setPosition(0, -m_PageHeight - style.above);
        m_PageHeight += style.above + label->contentSize().height;
        m_pPage->addChild(label);
    }
    view->addChild(m_pPage);
    m_pPagePlace->removeAllChildren();
    m_pPagePlace->addChild(view);
}

void CCWebViewLayer::ccTouchMoved(ink::Touch* touch) {
    Screen::ccTouchMoved(touch);
    if (!m_pPage) return;
    const float top = m_pPagePlace->contentSize().height;
    const float lowest = std::max(top, m_PageHeight);
    const float way = touch->location().y - touch->previousLocation().y;
    m_pPage->setPosition(0, std::clamp(m_pPage->position().y + way, top, lowest));
}

void CCWebViewLayer::OnMenuItemCloseClicked() {
    ClosePanel(m_pBgSprite.get());
}

}  // namespace ZR
