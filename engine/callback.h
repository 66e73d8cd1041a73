#pragma once

#include <functional>
#include <memory>
#include <type_traits>

#include "engine/object.h"

namespace ink {

// Callback is a call into an object that it names weakly: once the owner is dead, calling does
// nothing. The owner is held while the call runs, so it may remove itself and go on reading its
// members. Takes a member function or a closure; either may leave out the trailing arguments.
//
//   item->setHandler({this, &Dialog::close});
//   call({this, [this] { finish(); }});
template <class... Args>
class Callback {
  public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    template <class T, class F>
    requires std::is_base_of_v<Object, T> Callback(T* owner, F function)
        : owner_(static_cast<Object*>(owner)),
          function_(std::make_shared<Function>(adapt(owner, std::move(function)))) {}

    explicit operator bool() const { return function_ != nullptr; }
    Object* owner() const { return owner_.get(); }

    void operator()(Args... args) const {
        const Ref<Object> held = owner_.lock();
        const std::shared_ptr<const Function> function = function_;  // survives its replacement
        if (held && function) (*function)(args...);
    }

  private:
    using Function = std::function<void(Args...)>;

    template <class T, class F>
    static Function adapt(T* owner, F f) {
        if constexpr (std::is_member_function_pointer_v<F>) {
            if constexpr (std::is_invocable_v<F, T*, Args...>) {
                return [owner, f](Args... args) { (owner->*f)(args...); };
            } else {
                static_assert(std::is_invocable_v<F, T*>, "the function takes other arguments");
                return [owner, f](Args...) { (owner->*f)(); };
            }
        } else if constexpr (std::is_invocable_v<F, Args...>) {
            return Function(std::move(f));
        } else {
            static_assert(std::is_invocable_v<F>, "the closure takes other arguments");
            return [f = std::move(f)](Args...) mutable { f(); };
        }
    }

    Weak<Object> owner_;
    std::shared_ptr<const Function> function_;
};

}  // namespace ink
