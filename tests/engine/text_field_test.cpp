/*
 * Sends typed text and keys through the shared text input and compares what a box or field makes
 * of them. The fixture's listener is the box's delegate and, in one test, a keyboard listener too;
 * both roles write to one log, so the order of calls between them is compared as well. Typed text
 * reaches a box only between its opening and its closing.
 */
#include "engine/text_field.h"

#include <string>

#include "engine/edit_box.h"
#include "tests/engine/stage.h"

using namespace ink;

namespace {

struct Listener : Object, EditBoxDelegate, KeyboardListener {
    void editBoxEditingDidBegin(EditBox&) override { log += "begin "; }
    void editBoxEditingDidEnd(EditBox&) override { log += "end "; }
    void editBoxTextChanged(EditBox&, const std::string& text) override { log += text + " "; }
    void editBoxReturn(EditBox&) override { log += "return "; }
    void keyboardWillShow(const Rect&) override { log += "show "; }
    void keyboardWillHide(const Rect&) override { log += "hide "; }
    std::string log;
};

class TextFieldTest : public Stage {
  protected:
    TextFieldTest() : box(EditBox::create({200, 40}, nullptr)), listener(make<Listener>()) {
        box->setPosition(200, 200);
        box->setDelegate(listener.get());
        scene->addChild(box);
    }
    void tap(Point at) {
        TouchDispatcher::instance().press(at);
        TouchDispatcher::instance().release(at);
        step(0.02);
    }

    Ref<EditBox> box;
    Ref<Listener> listener;
    TextInput& input = TextInput::instance();
};

}  // namespace

TEST_F(TextFieldTest, ATapOpensTheBoxAndReturnClosesIt) {
    input.addListener(listener.get());
    input.type("lost");  // nobody listens yet
    // The box is centred on (200, 200) and reaches from 180 to 220 in height, so 230 misses it and
    // (290, 210) hits.
    tap({200, 230});
    EXPECT_FALSE(box->isEditing());
    tap({290, 210});
    EXPECT_TRUE(box->isEditing());
    input.compose("cao");
    // Composed letters are not text yet: nothing is stored, and the log gets no entry.
    EXPECT_EQ(box->text(), "");
    input.type("曹");
    input.press(TextInput::Key::Return);
    input.type("操");
    EXPECT_EQ(box->text(), "曹");
    EXPECT_EQ(listener->log, "show begin 曹 hide end return ");
}

TEST_F(TextFieldTest, EditsWholeCharactersWithinTheLimit) {
    box->setMaxLength(4);
    box->startEditing();
    input.type("曹操a\n😀孟德");  // the font has no letter for the third last
    // The limit counts characters, not bytes: the line break and the face drop out, 孟 is the
    // fourth and 德 finds no room.
    EXPECT_EQ(box->text(), "曹操a孟");
    input.press(TextInput::Key::Backspace);
    input.press(TextInput::Key::Home);
    input.press(TextInput::Key::Right);
    input.press(TextInput::Key::Delete);
    // Home and Right put the caret after 曹, Delete took 操, and 丕 goes in its place.
    input.type("丕");
    EXPECT_EQ(box->text(), "曹丕a");
    box->removeFromParent();
    EXPECT_FALSE(box->isEditing());
}

TEST_F(TextFieldTest, TheCaretStandsWhereTheTextWill) {
    box->startEditing();
    // Found by its place among the children, so a change in their order breaks this line.
    const Node& caret = *box->children().back()->children().at(1);
    const Point place = caret.position();
    input.type("曹");
    EXPECT_EQ(caret.position().y, place.y);
}

TEST_F(TextFieldTest, ItsOwnerMayRefuseWhatIsTyped) {
    struct Limit : Object, TextFieldDelegate {
        bool fieldMayInsert(TextField& field, std::string_view) override {
            // size() counts bytes, three for each of these characters: the text has 0, then 3,
            // then 6, and at 6 the third is refused.
            return field.text().size() < 6;
        }
    };
    auto limit = make<Limit>();
    auto field = TextField::create("请点击输入", "Helvetica", 24);
    field->setDimensions({100, 80});
    field->setDelegate(limit.get());
    scene->addChild(field);
    field->attachToKeyboard();
    for (const char* text : {"问", "题", "三"})
        input.type(text);
    EXPECT_EQ(field->text(), "问题");
    EXPECT_EQ(field->contentSize(), (Size{100, 80}));
}
