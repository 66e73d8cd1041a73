#include "Classes/widgets/PromptLayer.h"

namespace ZR {

void PromptLayer::OnOpened(const EVENT& event) {
    const std::optional<Prompt> prompt = Describe(event);
    if (!prompt) return removeFromParent();

    std::vector<Button> buttons;
    if (prompt->buttons != Buttons::None) {
        buttons.push_back({prompt->buttons == Buttons::Back ? "返回" : kCaptionOK,
                           Answering(Answer::Ok, prompt->confirmed), m_Manners.okSound,
                           prompt->staysOpen});
    }
    if (prompt->buttons == Buttons::OkAndCancel)
        buttons.push_back({kCaptionCancel, Answering(Answer::Cancel)});
    Build({.text = prompt->text,
           .buttons = buttons,
           .hasClose = prompt->hasClose,
           .closed = Answering(Answer::Close),
           .textColor = prompt->color,
           .leavesAtOnce = m_Manners.leavesAtOnce,
           .closeSound = m_Manners.closeSound});
    if (!prompt->secondLine.empty()) AddSecondLine(prompt->secondLine, prompt->color);
}

ink::Callback<> PromptLayer::Answering(Answer answer, std::function<void()> then) {
    return {this, [this, answer, then = std::move(then)] {
                OnAnswered(answer);
                if (then) then();
            }};
}

}  // namespace ZR
