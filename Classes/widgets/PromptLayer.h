#pragma once

#include <functional>
#include <optional>
#include <string>

#include "Classes/widgets/MessageWindow.h"

namespace ZR {

// PromptLayer is a question or a notice that an event raises by its kind. A class of prompts is no
// more than its table, Describe, and the manners in which it differs from the others;
// CCAstrologyPromptLayer is a short one. Each registers with kPromptTouches and kBuiltInCode.
class PromptLayer : public MessageWindow {
  public:
    void OnOpened(const EVENT& event) override;
    ink::Menu* GetCertainMenu() const { return GetOKMenu(); }

  protected:
    enum class Buttons { OkAndCancel, Back, None };  // "back" does what OK does
    struct Prompt {
        std::string text;
        std::function<void()> confirmed = {};  // what OK does
        bool hasClose = true;                  // the X
        bool staysOpen = false;                // after OK, until somebody calls Close
        Buttons buttons = Buttons::OkAndCancel;
        ink::Color color = ink::kYellow;
        std::string secondLine = {};
    };
    struct Manners {
        void (*okSound)() = PlayClick;
        void (*closeSound)() = PlayClick;
        bool leavesAtOnce = true;  // or shrinks away
    };
    enum class Answer { Ok, Cancel, Close };

    explicit PromptLayer(const Manners& manners) : m_Manners(manners) {}

    // The table. Nothing opens for a kind that it doesn't know, or whose record or screen is
    // missing.
    virtual std::optional<Prompt> Describe(const EVENT& event) = 0;
    // For what all kinds of a class do at a press; comes before `confirmed`.
    virtual void OnAnswered(Answer) {}

  private:
    ink::Callback<> Answering(Answer answer, std::function<void()> then = {});

    const Manners m_Manners;
};

inline constexpr ink::Color kWarningColor{255, 0, 0};
inline constexpr TouchStyle kPromptTouches{.priority = TOUCH_OVER_SCREEN};

}  // namespace ZR
