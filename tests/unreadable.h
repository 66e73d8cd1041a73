#pragma once

#include <unistd.h>

#include <filesystem>

// While it lives, a file can't be read, as when another user has written it. To root nothing is
// closed, so meanwhile the program is nobody; it may still write to the file's folder.
class Unreadable {
  public:
    explicit Unreadable(std::filesystem::path file) : file_(std::move(file)) {
        std::filesystem::permissions(file_.parent_path(), std::filesystem::perms::all);
        std::filesystem::permissions(file_, std::filesystem::perms::none);
        if (getuid() == 0) changed_ = seteuid(kNobody) == 0;
    }
    ~Unreadable() {
        if (changed_) changed_ = seteuid(0) != 0;
        std::error_code isGone;
        std::filesystem::permissions(file_, std::filesystem::perms::owner_all, isGone);
    }
    Unreadable(const Unreadable&) = delete;
    Unreadable& operator=(const Unreadable&) = delete;

  private:
    static constexpr uid_t kNobody = 65534;

    const std::filesystem::path file_;
    bool changed_ = false;
};
