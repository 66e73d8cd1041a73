#pragma once

#include <cstddef>
#include <type_traits>
#include <utility>

namespace ink {

// Object is the base of everything that is shared by counted references: nodes, actions, pictures.
// The count lives in the object itself, so references to `this` may be made and dropped anywhere,
// also in constructors and destructors. An object dies at once when its last Ref goes.
//
// An Object may also be used as a plain value (a local, an element of a vector): it is then never
// counted to death, and a copy starts with a count of its own. Counts belong to the main thread.
class Object {
  public:
    Object() = default;
    Object(const Object&) {}
    Object& operator=(const Object&) { return *this; }
    virtual ~Object();

  private:
    template <class T>
    friend class Ref;
    template <class T>
    friend class Weak;

    // Outlives the object for as long as a Weak looks at it.
    struct Beacon {
        Object* object;
        int watchers;
    };

    void retain() const { ++count_; }
    void release() const;
    Beacon* beacon() const;
    void extinguish() const;

    // The creator holds the first reference, so a Ref to `this` inside a constructor is harmless.
    mutable int count_ = 1;
    mutable bool dying_ = false;
    mutable Beacon* beacon_ = nullptr;
};

// Ref owns a share of an Object.
template <class T>
class Ref {
  public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object) { hold(); }
    Ref(const Ref& other) : object_(other.object_) { hold(); }
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : object_(other.get()) {
        hold();
    }
    ~Ref() { drop(); }

    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }

    T* get() const { return object_; }
    T* operator->() const { return object_; }
    T& operator*() const { return *object_; }
    explicit operator bool() const { return object_ != nullptr; }
    // Nobody else holds the object; caches ask so before they let it go.
    bool isOnly() const { return object_ && static_cast<const Object*>(object_)->count_ == 1; }
    template <class U>
    bool operator==(const Ref<U>& other) const {
        return object_ == other.get();
    }
    bool operator==(const T* other) const { return object_ == other; }

  private:
    template <class U, class... Args>
    friend auto make(Args&&... args);

    void hold() const {
        if (object_) static_cast<const Object*>(object_)->retain();
    }
    void drop() const {
        if (object_) static_cast<const Object*>(object_)->release();
    }

    T* object_ = nullptr;
};

// make creates an Object on the heap and hands out its first reference.
template <class T, class... Args>
auto make(Args&&... args) {
    Ref<T> ref;
    ref.object_ = new T(std::forward<Args>(args)...);
    return ref;
}

// Weak looks at an Object without keeping it alive and reads null from the moment it starts to die.
// T may also be an interface that is no Object itself, when the class behind it is one:
// `Weak<TableSource> source = this;`.
template <class T>
class Weak {
  public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    template <class U>
    requires(std::is_convertible_v<U*, T*>&& std::is_base_of_v<Object, U>) Weak(U* object)
        : target_(object), beacon_(object ? watch(object) : nullptr) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Weak(const Ref<U>& object) : Weak(object.get()) {}
    Weak(const Weak& other) : target_(other.target_), beacon_(other.beacon_) {
        if (beacon_) ++beacon_->watchers;
    }
    Weak(Weak&& other) noexcept
        : target_(std::exchange(other.target_, nullptr)),
          beacon_(std::exchange(other.beacon_, nullptr)) {}
    ~Weak() { forget(); }

    Weak& operator=(Weak other) noexcept {
        std::swap(target_, other.target_);
        std::swap(beacon_, other.beacon_);
        return *this;
    }

    T* get() const { return beacon_ && beacon_->object ? target_ : nullptr; }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    explicit operator bool() const { return get() != nullptr; }
    template <class U>
    bool operator==(const U* other) const {
        return get() == other;
    }
    bool operator==(std::nullptr_t) const { return get() == nullptr; }

    // A share of the object behind, for the length of a call into it.
    Ref<Object> lock() const { return Ref<Object>(beacon_ ? beacon_->object : nullptr); }
    // True once something was set, also when it has died since.
    bool wasSet() const { return beacon_ != nullptr; }

  private:
    static Object::Beacon* watch(const Object* object) {
        Object::Beacon* beacon = object->beacon();
        if (beacon) ++beacon->watchers;
        return beacon;
    }
    void forget() {
        if (beacon_ && --beacon_->watchers == 0 && !beacon_->object) delete beacon_;
    }

    T* target_ = nullptr;
    Object::Beacon* beacon_ = nullptr;
};

}  // namespace ink
