#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/widgets/PromptLayer.h"

namespace ZR {

namespace {

constexpr int kAddFriend = 0;

// CCRankPromptLayer is the question behind a ranking row's add-friend button. That button is
// disabled: the event names no player, and the server has no command for it.
class CCRankPromptLayer : public PromptLayer {
  public:
    CCRankPromptLayer() : PromptLayer({}) {}

  private:
    std::optional<Prompt> Describe(const EVENT& event) override {
        if (event.Int(0) != kAddFriend) return std::nullopt;
        return Prompt{"是否加赵子龙为好友？"};
    }
};

const bool registered = RegisterScreen<CCRankPromptLayer>(
    {.name = "CCRankPromptLayer", .touch = kPromptTouches, .layout = kBuiltInCode});

}  // namespace

}  // namespace ZR
