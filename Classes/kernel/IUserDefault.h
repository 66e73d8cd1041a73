#pragma once

#include <string>
#include <string_view>

#include "Classes/kernel/KClass.h"

namespace ZR {

// IUserDefault keeps values on the device between runs. Every write is on the disk when the call
// returns; an absent key reads as "", 0 or false.
class IUserDefault : public KClass {
  public:
    static inline const KRuntimeClass classIUserDefault{"IUserDefault", &classKClass};
    const KRuntimeClass& GetRuntimeClass() const override { return classIUserDefault; }

    virtual void SetStringForKey(std::string_view key, std::string_view value) = 0;
    virtual void SetIntegerForKey(std::string_view key, int value) = 0;
    virtual void SetFloatForKey(std::string_view key, float value) = 0;
    virtual void SetDoubleForKey(std::string_view key, double value) = 0;
    virtual void SetBoolForKey(std::string_view key, bool value) = 0;

    virtual std::string GetStringForKey(std::string_view key) const = 0;
    virtual int GetIntegerForKey(std::string_view key) const = 0;
    virtual float GetFloatForKey(std::string_view key) const = 0;
    virtual double GetDoubleForKey(std::string_view key) const = 0;
    virtual bool GetBoolForKey(std::string_view key) const = 0;
};

}  // namespace ZR
