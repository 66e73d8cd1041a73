#include "Classes/view/guide_book/CCRaiderLayer.h"

#include <algorithm>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/MastLayer.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/kernel/KTableFile.h"
#include "Classes/kernel/Variables.h"

namespace ZR {

namespace {

struct Topic {
    const char* name;     // as the layout's members and handlers have it
    const char* heading;  // what the row that opens it contains
};

constexpr Topic kTopics[] = {
    {"GetResource", "如何获取资源"},
    {"BattleRule", "战斗中的规则"},
    {"Construction", "建筑有哪些用途"},
    {"RaiseAbility", "如何提高战斗力"},
    {"LevelUp", "如何快速升级"},
    {"Tip", "游戏小技巧"},
    {"JJC", "竞技场"},
};
constexpr int kArena = 6;

enum Column { HEADING, BODY, FONT_SIZE };
constexpr std::string_view kNoText = "-1";
constexpr std::string_view kTopicMark = "※";

const bool registered =
    RegisterScreen<CCRaiderLayer>({.name = "CCRaiderLayer", .touch = {.priority = TOUCH_SCREEN}});

std::vector<TabRow::Names> TabNames() {
    std::vector<TabRow::Names> tabs;
    for (const Topic& topic : kTopics) {
        const std::string name = topic.name;
        tabs.push_back({.faces = "m_pMenuItem" + name,
                        .menu = "m_pMenu" + name,
                        .caption = "m_pLabel" + name,
                        .handler = "OnMenuItem" + name + "Clicked",
                        .open = "Selected",
                        .shut = "Normal"});
    }
    return tabs;
}

TableRow RowAt(int line) {
    const KTableFile* table = KGameRoot::s_pConfigSystem->GetTableFile(TABLE_RAIDER_TEXT);
    return table ? table->FindFieldByLine(line) : TableRow();
}

bool HeadingHas(const TableRow& row, std::string_view text) {
    return std::string_view(row.Text(HEADING)).find(text) != std::string_view::npos;
}

int FontSizeOf(int designSize) {
    const int half = designSize / 2;
    return int(float(half) * Tools::GetFontScalRate());
}

}  // namespace

CCRaiderLayer::CCRaiderLayer()
    : m_Tabs(Bind(), TabNames(),
             {this, [this](int topic) { ShowTopic(topic, kTopics[topic].heading); }}) {
    BindClose("OnMenuItemCloseClicked", m_pBgSprite);
}

const char* CCRaiderLayer::FindRaiderInfoByID(int line) {
    const TableRow row = RowAt(line);
    return row ? row.Text(BODY) : nullptr;
}

void CCRaiderLayer::Initialization() {
    m_Tabs.Select(0);

    m_ViewSize = {320 * Tools::GetFontScalRate(), 210 * Tools::GetFontScalRate()};
    const auto view = MastLayer::Create(m_ViewSize);
    view->setPosition(m_pSubTable->contentSize().at({0.38f, 0.13f}));
    m_pBgSprite->addChild(view);
    m_pTextNode = ink::Node::create();
    view->addChild(m_pTextNode);

    const auto topic = GetVariable<std::string>("GongLueItemIndex");
    if (StringUtil::IntValue(topic) == kArena) {
        ShowTopic(kArena, "竞技场说明");
    } else {
        ShowTopic(0, kTopics[0].heading);
    }
    GameEventProcessCenter::PurgeCaches();
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

// Every row whose heading has the text opens a section, which ends before the next topic's mark.
void CCRaiderLayer::ShowTopic(int topic, std::string_view heading) {
    m_Tabs.Select(topic);
    m_pTextNode->removeAllChildren();
    m_TextHeight = 0;
    int line = 0;
    for (; RowAt(line); ++line) {
        if (!HeadingHas(RowAt(line), heading)) continue;
        for (int next = line + 1; RowAt(next) && !HeadingHas(RowAt(next), kTopicMark); ++next) {
            const TableRow row = RowAt(next);
            AddText(row.Text(HEADING), "Helvetica-Bold", row.Int(FONT_SIZE));
            AddText(row.Text(BODY), Tools::kUsualFont, row.Int(FONT_SIZE));
        }
    }
    // The page stops about a line of the table's last row early; each topic ends in an empty one.
    const int lastLine = (FontSizeOf(RowAt(line - 1).Int(FONT_SIZE)) + 6) / 2;
    m_MaxOffsetY = std::max(0.0f, m_TextHeight - 0.95f * m_ViewSize.height -
                                      float(lastLine) * Tools::GetFontScalRate());
    ScrollTo(0);
}

void CCRaiderLayer::AddText(std::string_view text, std::string_view font, int designSize) {
    if (text == kNoText) return;
    const auto label = ink::Label::create(StringUtil::ReplaceAll(std::string(text), "#", "\n"),
                                          font, float(FontSizeOf(designSize)));
    label->setHorizontalAlignment(ink::HAlign::Left);
    label->setColor(ink::kBlack);
    label->setAnchor({0, 1});
    label->setPosition(0, -m_TextHeight);
    m_pTextNode->addChild(label);
    m_TextHeight += label->contentSize().height;
}

void CCRaiderLayer::ScrollTo(float offset) {
    m_OffsetY = std::clamp(offset, 0.0f, m_MaxOffsetY);
    m_pTextNode->setPosition(0, m_ViewSize.height + m_OffsetY);
}

void CCRaiderLayer::ccTouchMoved(ink::Touch* touch) {
    ScrollTo(m_OffsetY + touch->location().y - touch->previousLocation().y);
}

}  // namespace ZR
