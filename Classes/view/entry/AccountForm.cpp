/*
 * Lays edit boxes over a form's input pictures, checks what was typed and keeps name and password
 * on the device. The constructor fixes the number of inputs, ShowCCEditBox gives them boxes, and
 * Submit either reports the first rule broken or stores the entries and removes the form. Both
 * outcomes take the boxes away, so Box may be used only while HasBoxes is true.
 */
#include "Classes/view/entry/AccountForm.h"

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/services/ProtectedStorage.h"
#include "Classes/widgets/EditBoxes.h"
#include "Classes/widgets/KeyboardNotificationLayer.h"

namespace ZR {

namespace {

constexpr const char* kNameKey = "username";
constexpr const char* kPasswordKey = "userpwd";
constexpr unsigned kShortestName = 6;
constexpr unsigned kShortestPassword = 4;
constexpr unsigned kLongestEntry = 8;

// Counts characters, not bytes, and includes both ends: 6 to 8 for a name, 4 to 8 for a password.
bool HasLength(std::string_view text, unsigned shortest) {
    const unsigned length = Tools::utf8_len(text);
    return length >= shortest && length <= kLongestEntry;
}

}  // namespace

// The vector gets its full size before the loop and must not grow later, because the bindings
// refer to the picture members inside it.
AccountForm::AccountForm(std::initializer_list<const char*> pictures) : m_Inputs(pictures.size()) {
    auto input = m_Inputs.begin();
    for (const char* picture : pictures)
        Bind().member(picture, input++->picture);
    Bind().menuItem("OnMenuItemCloseClicked", {this, &AccountForm::CloseAtOnce});
}

void AccountForm::ShowCCEditBox() {
    HidenCCEditBox();
    const ink::Point origin =
        m_pBgSprite->boundingBox().origin + ink::Point{0, 10 * Tools::GetFontScalRate()};
    for (Input& input : m_Inputs) {
        input.box = CreateEditBox();
        input.box->setPosition(origin + input.picture->position());
        input.box->setFontColor(ink::kYellow);
        input.box->setPlaceholder("点击输入");
        input.box->setMaxLength(kLongestEntry);
        // Every entry except NAME is masked, the repeated password too.
        input.box->setPassword(&input != &m_Inputs[NAME]);
        addChild(input.box);
        m_Touches.Add(input.box);
    }
}

void AccountForm::HidenCCEditBox() {
    for (Input& input : m_Inputs) {
        if (input.box) input.box->removeFromParent();
        // Dropping the reference is what HasBoxes goes by, and it lets a second call pass over
        // this input.
        input.box = nullptr;
    }
}

void AccountForm::InitialTextInput(KeyboardNotificationLayer& input,
                                   const ink::Label& label) const {
    ZR::InitialTextInput(input, label, *m_pBgSprite);
}

bool AccountForm::IsName(std::string_view text) {
    return HasLength(text, kShortestName) && Tools::CheckUseName(text);
}

bool AccountForm::IsPassword(std::string_view text) {
    return HasLength(text, kShortestPassword) && Tools::CheckUsePWD(text);
}

AccountForm::Objection AccountForm::Submit(std::initializer_list<Check> checks) {
    for (const Check& check : checks) {
        if (check.holds) continue;
        Post(EVENT_SHOW_TIP_MSG, Tools::GetLocalTipByKey(check.otherwise));
        HidenCCEditBox();
        return check.otherwise;
    }
    // The texts have to be read before HidenCCEditBox drops the boxes that hold them.
    Store(Box(NAME).text(), Box(PASSWORD).text());
    HidenCCEditBox();
    removeFromParent();
    return NO_OBJECTION;
}

void AccountForm::Store(std::string_view name, std::string_view password) {
    KGameRoot::s_pUserDefault->SetStringForKey(kNameKey, name);
    ProtectedStorage::Write(kPasswordKey, password);
}

std::string AccountForm::StoredName() {
    return KGameRoot::s_pUserDefault->GetStringForKey(kNameKey);
}

std::string AccountForm::StoredPassword() {
    return ProtectedStorage::Read(kPasswordKey);
}

}  // namespace ZR
