#pragma once

namespace ZR {

// KGameProcedure is a state of the whole application. The game root initialises the active one,
// ticks it once per frame and releases it when another takes its place.
class KGameProcedure {
  public:
    virtual ~KGameProcedure() = default;
    virtual void Initial() = 0;
    virtual void Release() = 0;
    virtual void Tick() {}
};

// The game's only procedure: what happens after the start is driven by events.
class KGameProcedure_Login : public KGameProcedure {
  public:
    void Initial() override {}
    void Release() override {}
};

}  // namespace ZR
