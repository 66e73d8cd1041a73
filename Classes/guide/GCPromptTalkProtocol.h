#pragma once

namespace ZR {

// GCPromptTalkProtocol is how a step layer reports what the player has chosen.
class GCPromptTalkProtocol {
  public:
    virtual ~GCPromptTalkProtocol() = default;
    virtual void SetpCallBack(int kind, int value) = 0;  // the layer's type, and the choice
};

}  // namespace ZR
