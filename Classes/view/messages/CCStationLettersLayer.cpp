#include "Classes/Common/LabelTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/widgets/BrightCopy.h"
#include "Classes/widgets/ListView.h"
#include "Classes/widgets/TabRow.h"

namespace ZR {

namespace {

// CCStationLettersLayer is the mail screen. The game server knows no mail, so nothing opens it, and
// both tabs show the same ten letters.
class CCStationLettersLayer : public Screen {
  public:
    CCStationLettersLayer();

  private:
    void Initialization() override;
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pLeftBar{Bind(), "m_pLeftBar"};
    ink::Bound<ink::Label> m_pTitleTTF{Bind(), "m_pTitleTTF"};
    TabRow m_Tabs;
};

constexpr const char* kLetterPicture = "zhanneixin5.png";
constexpr int kLetters = 10;
constexpr int kLettersInView = 8;

const bool registered = RegisterScreen<CCStationLettersLayer>(
    {.name = "CCStationLettersLayer", .touch = {.priority = TOUCH_SCREEN}});

ink::Ref<ink::Node> MakeStationLetterSprite(int) {
    const auto letter = ink::Sprite::create(kLetterPicture);
    for (const auto& [text, x] : {std::pair{"补偿", 0.5f - 0.27f}, {"(00分钟前)", 0.5f}})
        Tools::AddLabel(*letter, text, letter->contentSize().at({x, 0.5f}), {9, ink::kBlack});
    return letter;
}

CCStationLettersLayer::CCStationLettersLayer()
    : m_Tabs(
          Bind(),
          {{"m_pOrdinary", "m_pOrdinaryMenu", "m_pOrdinaryWeapons", "OnMenuItemOrdinarySelected"},
           {"m_pCang", "m_pCangMenu", "m_pCangWeapons", "OnMenuItemCangSelected"}},
          {this, [this](int tab) { m_Tabs.Select(tab); }}) {
    Bind().menuItem("OnMenuItemClose", {this, &CCStationLettersLayer::CloseAtOnce});
}

void CCStationLettersLayer::Initialization() {
    AddBrightCopy(*m_pTitleTTF, ink::kYellow);
    const ink::Size box = m_pLeftBar->contentSize();
    const float height = Tools::GetPictureSize(kLetterPicture).height;
    const ink::Size row{box.width, height + 0.013f * box.height};
    ListView::Add(*m_pLeftBar, m_Touches,
                  {.row = row,
                   .item = MakeStationLetterSprite,
                   .place = {(0.5f - 0.036f) * box.width, height / 2},
                   .size = {row.width, kLettersInView * row.height}})
        ->Show(kLetters);
    m_Tabs.Select(0);
}

}  // namespace

}  // namespace ZR
