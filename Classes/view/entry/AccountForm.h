#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "Classes/dispatch/Screen.h"
#include "engine/edit_box.h"

namespace ZR {

class KeyboardNotificationLayer;

// AccountForm is what the account dialog and the registration form have in common: edit boxes over
// the layout's input pictures, the rules for a name and a password, and keeping both on the device.
// A refused entry takes the boxes away; they come back empty when a tip is closed.
class AccountForm : public Screen {
  public:
    void ShowCCEditBox();  // new ones, in the place of those that are there
    void HidenCCEditBox();
    void InitialTextInput(KeyboardNotificationLayer& input, const ink::Label& label) const;

    void OnTipClosed() override { ShowCCEditBox(); }

  protected:
    enum Entry { NAME, PASSWORD, REPEATED_PASSWORD };
    // The lines of the table of tips.
    enum Objection { NO_OBJECTION = 0, BAD_PASSWORD = 1, PASSWORDS_DIFFER = 2, BAD_NAME = 3 };
    struct Check {
        bool holds;
        Objection otherwise;
    };

    // What the layout calls the input pictures, in the order of Entry.
    explicit AccountForm(std::initializer_list<const char*> pictures);

    bool HasBoxes() const { return bool(m_Inputs.front().box); }
    ink::EditBox& Box(Entry entry) const { return *m_Inputs[entry].box; }

    static bool IsName(std::string_view text);
    static bool IsPassword(std::string_view text);
    // Tells the first check that fails and takes the boxes away. When all hold, it stores name and
    // password and the form goes.
    Objection Submit(std::initializer_list<Check> checks);

    static void Store(std::string_view name, std::string_view password);
    static std::string StoredName();
    static std::string StoredPassword();

  private:
    struct Input {
        ink::Ref<ink::Sprite> picture;
        ink::Ref<ink::EditBox> box;
    };

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    std::vector<Input> m_Inputs;
};

}  // namespace ZR
