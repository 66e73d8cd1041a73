/*
 * Passes typed reads and writes straight on to the engine's single settings store. It holds no
 * values itself, so all instances see the same settings, and a write through one can be read
 * through another.
 */
#pragma once

#include "Classes/kernel/IUserDefault.h"
#include "engine/user_defaults.h"

namespace ZR {

// KUserDefault keeps the values in the engine's settings file.
class KUserDefault : public IUserDefault {
  public:
    static inline const KRuntimeClass classKUserDefault{"KUserDefault", &classIUserDefault,
                                                        &CreateNew<KUserDefault>};
    const KRuntimeClass& GetRuntimeClass() const override { return classKUserDefault; }

    // Each setter has a getter of the same kind below. A key should be read with the kind it was
    // written with, as the store has separate calls for them.
    void SetStringForKey(std::string_view key, std::string_view value) override {
        Store().setText(key, value);
    }
    void SetIntegerForKey(std::string_view key, int value) override {
        Store().setInteger(key, value);
    }
    void SetFloatForKey(std::string_view key, float value) override { Store().setReal(key, value); }
    void SetDoubleForKey(std::string_view key, double value) override {
        Store().setPrecise(key, value);
    }
    void SetBoolForKey(std::string_view key, bool value) override { Store().setFlag(key, value); }

    // The getters take no default, so what an unset key reads as is decided by the store.
    std::string GetStringForKey(std::string_view key) const override { return Store().text(key); }
    int GetIntegerForKey(std::string_view key) const override { return Store().integer(key); }
    float GetFloatForKey(std::string_view key) const override { return Store().real(key); }
    double GetDoubleForKey(std::string_view key) const override { return Store().precise(key); }
    bool GetBoolForKey(std::string_view key) const override { return Store().flag(key); }

  private:
    // Static and fetched anew on each call, which lets the const getters use the same non-const
    // store as the setters.
    static ink::UserDefaults& Store() { return ink::UserDefaults::instance(); }
};

}  // namespace ZR
