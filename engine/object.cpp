/*
 * Ends counted objects and cuts the beacon through which a Weak sees them.
 */
#include "engine/object.h"

namespace ink {

Object::~Object() {
    extinguish();
}

void Object::release() const {
    // The dying flag keeps a Ref made and dropped inside a destructor from deleting twice.
    if (--count_ > 0 || dying_) return;
    dying_ = true;
    extinguish();
    delete this;
}

Object::Beacon* Object::beacon() const {
    if (!beacon_ && !dying_) beacon_ = new Beacon{const_cast<Object*>(this), 0};
    return beacon_;
}

void Object::extinguish() const {
    if (!beacon_) return;
    beacon_->object = nullptr;
    if (beacon_->watchers == 0) delete beacon_;
    beacon_ = nullptr;
}

}  // namespace ink
