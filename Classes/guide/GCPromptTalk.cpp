#include "Classes/guide/GCPromptTalk.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/StringUtil.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/guide/StepEffects.h"
#include "engine/action.h"
#include "engine/log.h"
#include "engine/window.h"

namespace ZR {

// One line of a dialogue, as its table has it.
struct GCPromptTalk::Tab_TalkDialog {
    explicit Tab_TalkDialog(const TableRow& row)
        : speaker(row.Text(1)),
          picture(row.Text(2)),
          side(row.Int(3)),
          facing(row.Int(4)),
          text(row.Text(5)) {}

    std::string speaker;
    std::string picture;  // a soul's id
    int side;
    int facing;
    std::string text;
};

namespace {

constexpr std::string_view kThePlayer = "$";  // as a speaker and as a picture
constexpr std::string_view kNoPicture = "-1";
constexpr std::string_view kFlashingLine = "1.3.1_5";
constexpr float kFlashSeconds = 0.08f;
constexpr int kLeft = 1;
constexpr int kRight = 2;
constexpr int kFacesAsDrawn = 2;

constexpr float kFontSize = 24;
constexpr float kTextWidth = 0.75f;  // of the box
constexpr int kBehindBox = -1;
constexpr int kBoxZ = 111;
constexpr int kMaskTag = 111;

TableRow FindRow(TableId id, std::string_view key) {
    const KTableFile* table = KGameRoot::s_pConfigSystem->GetTableFile(id);
    return table ? table->FindFirst(key) : TableRow();
}

ink::Ref<ink::Label> AddLabel(ink::Node& box, float fontSize, ink::Point anchor, ink::Point place) {
    const auto label = ink::Label::create("", Tools::kUsualFont, fontSize);
    label->setHorizontalAlignment(ink::HAlign::Left);
    label->setAnchor(anchor);
    Tools::AddAt(box, label, place);
    return label;
}

void ShowBattleDialog(GCPromptTalk::Column column) {
    if (!GameEventProcessCenter::g_pScene) return;
    const std::string stage = std::to_string(Game().m_StageDefId);
    const std::string story = "juqing_" + stage;
    const auto talk = GCPromptTalk::CreateWithType(GCPromptTalk::TALK_STORY);
    if (column == GCPromptTalk::COLUMN_OPENING) {
        ink::log("DialogOP#%s", story.c_str());
        talk->GCPushGoEventID(EVENT_START_READY_BATTLE, "2", stage);
    } else {
        talk->GCPushGoEventID(EVENT_SHOW_PK_RESULT_VIEW, "", "");
    }
    GameEventProcessCenter::g_pScene->addChild(talk, Z_DIALOG);
    talk->PushDialogIDWithColom(story, column);
}

const bool registered =
    RegisterScreen<GCPromptTalk>(
        {.name = "GCPromptTalk", .touch = {.priority = TOUCH_GUIDE}, .layout = kBuiltInCode}) &&
    HandleEvent(EVENT_SHOW_BATTLE_DIALOG_OP,
                [](const EVENT&) { ShowBattleDialog(GCPromptTalk::COLUMN_OPENING); }) &&
    HandleEvent(EVENT_SHOW_BATTLE_DIALOG_ED,
                [](const EVENT&) { ShowBattleDialog(GCPromptTalk::COLUMN_ENDING); });

}  // namespace

ink::Ref<GCPromptTalk> GCPromptTalk::CreateWithType(TalkType type) {
    const ink::Ref<Screen> screen = GameEventProcessCenter::LoadCCNode("GCPromptTalk");
    const ink::Ref<GCPromptTalk> talk(static_cast<GCPromptTalk*>(screen.get()));
    talk->m_TalkType = type;
    return talk;
}

GCPromptTalk::~GCPromptTalk() {
    if (m_GoEventId) Post(*m_GoEventId, m_GoEventArg1, m_GoEventArg2);
}

void GCPromptTalk::Initialization() {
    m_pMaskLayer = ink::ColorLayer::create(ink::kBlack, 191);
    addChild(m_pMaskLayer, kBehindBox, kMaskTag);

    // The portraits stand at 0 and at the box's width, so the box is cut to the window.
    m_pTalkBox = ink::Sprite::create("dhk.png");
    const ink::Size whole = m_pTalkBox->contentSize();
    const ink::Size box{std::min(whole.width, contentSize().width), whole.height};
    m_pTalkBox->setTextureRect({{(whole.width - box.width) / 2, 0}, box});
    m_pTalkBox->setAnchor({0.5f, 0});
    m_pTalkBox->setPosition(std::trunc(contentSize().width / 2), 0);
    addChild(m_pTalkBox, kBoxZ);

    m_pNameLabel = AddLabel(*m_pTalkBox, kFontSize * 1.3f, {0, 0.5f}, {(1 - kTextWidth) / 2, 0.8f});
    m_pNameLabel->setColor({255, 132, 0});
    m_pLineLabel = AddLabel(*m_pTalkBox, kFontSize, {0.5f, 0.8f}, {0.5f, 0.5f});
    m_pLineLabel->setDimensions({box.width * kTextWidth, box.height});
}

void GCPromptTalk::PushDialogIDWithColom(std::string_view key, Column column) {
    const char* lines = m_TalkType == TALK_STORY
                            ? FindRow(TABLE_FIGHT_DIALOG_VC_TEXT, key).Text(column)
                            : FindRow(TABLE_GC_DIALOG_VC_TEXT, key).Text(1);
    m_DialogKeys = StringUtil::Split(lines, "|");
    m_CurrentKey = 0;
    if (m_DialogKeys.empty()) return Leave();
    showNext();
}

void GCPromptTalk::GCPushGoEventID(EventId id, std::string first, std::string second) {
    m_GoEventId = id;
    m_GoEventArg1 = std::move(first);
    m_GoEventArg2 = std::move(second);
}

ink::Ref<ink::Texture> GCPromptTalk::getSpellTexture(const std::string& name) {
    return ink::TextureCache::instance().load(name + ".png");
}

bool GCPromptTalk::ccTouchBegan(ink::Touch*) {
    showNext();
    return true;
}

void GCPromptTalk::showNext() {
    if (m_CurrentKey >= m_DialogKeys.size()) return m_ProFade ? progressEffects() : Leave();
    const std::string& key = m_DialogKeys[m_CurrentKey];
    const TableRow row =
        FindRow(m_TalkType == TALK_STORY ? TABLE_FIGHT_DIALOG_TEXT : TABLE_GC_DIALOG_TEXT, key);
    if (!row) return Leave();

    const Tab_TalkDialog line(row);
    if (key == kFlashingLine) Flash(*m_pMaskLayer, kFlashSeconds);
    if (m_pPortrait) m_pPortrait->removeFromParent();
    m_pPortrait = nullptr;
    if (line.picture != kNoPicture) switchingImage(line);
    m_pNameLabel->setText((line.speaker == kThePlayer ? GetPlayerData().m_Name : line.speaker) +
                          ":");
    m_pLineLabel->setText(line.text);
    ++m_CurrentKey;
}

void GCPromptTalk::switchingImage(const Tab_TalkDialog& line) {
    m_pPortrait = ink::Sprite::create(
        line.picture == kThePlayer
            ? Tools::GetRoleImageName(GetPlayerData().m_AvatarId)
            : Tools::GetWuhunImageNameByDefID(StringUtil::IntValue(line.picture)));
    m_pPortrait->setFlipX(line.facing != kFacesAsDrawn);
    if (line.side == kLeft) {
        m_pPortrait->setAnchor({0, 0});
    } else if (line.side == kRight) {
        m_pPortrait->setAnchor({1, 0});
        m_pPortrait->setPosition(std::trunc(m_pTalkBox->boundingBox().size.width), 0);
    }
    addChild(m_pPortrait, kBehindBox);
}

void GCPromptTalk::progressEffects() {
    setTouchEnabled(false);
    const ink::Ref<ink::Texture> picture = ink::Window::instance().pictureOf(*this);
    const auto wipe = ink::RadialProgress::create(*ink::make<ink::Sprite>(picture));
    wipe->setPercentage(100);
    removeAllChildren();
    Tools::AddAt(*this, wipe, {0.5f, 0.5f});
    wipe->runAction(
        ink::sequence({ink::progressTo(1, 0), ink::call({this, &GCPromptTalk::Leave})}));
}

void GCPromptTalk::Leave() {
    if (parent()) return removeFromParent();
    // Its maker has yet to put it on a scene.
    setVisible(false);
    setTouchEnabled(false);
    runAction(ink::removeSelf());
}

}  // namespace ZR
