#include "server/web/reception.h"

#include <utility>

namespace server {

void Reception::order(const std::string& name, Trouble trouble) {
    if (trouble.times == 0) return mend(name);
    std::lock_guard guard(lock_);
    troubles_[name] = std::move(trouble);
}

void Reception::mend(const std::string& name) {
    std::lock_guard guard(lock_);
    troubles_.erase(name);
}

void Reception::mendAll() {
    std::lock_guard guard(lock_);
    troubles_.clear();
}

Trouble Reception::receive(const std::string& act, const std::string& body) {
    std::unique_lock guard(lock_);
    Seen& known = seen_[act];
    known = {known.count + 1, body};
    Trouble made = useUp(troubles_.contains(act) ? act : "*");
    guard.unlock();
    pause(made.late);
    return made;
}

Trouble Reception::receiveForFile(const std::string& name, bool wantsBody,
                                  const std::string& range) {
    std::unique_lock guard(lock_);
    if (wantsBody) ranges_[name].push_back(range);
    const auto found = troubles_.find(name);
    if (found == troubles_.end()) return {};
    // A question for the size doesn't use up what only a body can suffer.
    if (!wantsBody && !found->second.refusal && !found->second.hidesLength) return {};
    Trouble made = useUp(name);
    guard.unlock();
    pause(made.late);
    return made;
}

Reception::Seen Reception::seen(const std::string& act) {
    std::lock_guard guard(lock_);
    return seen_[act];
}

std::vector<std::string> Reception::ranges(const std::string& file) {
    std::lock_guard guard(lock_);
    return ranges_[file];
}

void Reception::pause(std::chrono::milliseconds time) {
    std::unique_lock guard(lock_);
    closing_.wait_for(guard, time, [this] { return closed_; });
}

void Reception::close() {
    std::lock_guard guard(lock_);
    closed_ = true;
    closing_.notify_all();
}

Trouble Reception::useUp(const std::string& name) {
    const auto found = troubles_.find(name);
    if (found == troubles_.end()) return {};
    Trouble made = found->second;
    if (made.times > 0 && --found->second.times == 0) troubles_.erase(found);
    return made;
}

}  // namespace server
