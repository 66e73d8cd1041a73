#pragma once

#include "Classes/records/SoulInnInfo.h"
#include "engine/label.h"
#include "engine/menu.h"
#include "engine/sprite.h"

namespace ZR {

// SoulSprite is one room of the inn: with a guest, empty, or still shuttered. It only shows; the
// inn makes it anew when it changes or comes into view, and is told of its buttons.
class SoulSprite : public ink::Sprite {
  public:
    enum class Button { Head, Charge, GiveUp, Open };
    using Handler = ink::Callback<Button>;

    static ink::Ref<SoulSprite> SpriteModelSoulFile(const SoulInnInfo& offer, Handler tapped);
    static ink::Ref<SoulSprite> SpriteModelOpenFile();
    static ink::Ref<SoulSprite> SpriteModelNotOpenFile(Handler tapped);
    static ink::Size GetSize();

    SoulSprite(std::string_view picture, Handler tapped);
    void ShowTimeLeft(int seconds);

  private:
    void Furnish(const std::string& head, const std::string& name);
    ink::MenuItem& AddButton(Button button, std::string_view caption, float across);
    ink::MenuItem::Handler Tells(Button button);

    Handler m_Tapped;
    ink::Ref<ink::Menu> m_pButtonMenu;
    ink::Ref<ink::Label> m_pCountDownLabel;
};

}  // namespace ZR
