#pragma once

#include <linux/capability.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <filesystem>

// While it lives, a file can't be read, as when another user has written it. To root nothing is
// closed, so meanwhile this thread does without the rights that make it so.
class Unreadable {
  public:
    explicit Unreadable(std::filesystem::path file) : file_(std::move(file)) {
        std::filesystem::permissions(file_, std::filesystem::perms::none);
        syscall(SYS_capget, &thread_, rights_);
        __user_cap_data_struct fewer[] = {rights_[0], rights_[1]};
        fewer[0].effective &= ~(1U << CAP_DAC_OVERRIDE | 1U << CAP_DAC_READ_SEARCH);
        syscall(SYS_capset, &thread_, fewer);
    }
    ~Unreadable() {
        syscall(SYS_capset, &thread_, rights_);
        std::error_code isGone;
        std::filesystem::permissions(file_, std::filesystem::perms::owner_all, isGone);
    }
    Unreadable(const Unreadable&) = delete;
    Unreadable& operator=(const Unreadable&) = delete;

  private:
    const std::filesystem::path file_;
    __user_cap_header_struct thread_{_LINUX_CAPABILITY_VERSION_3, 0};
    __user_cap_data_struct rights_[_LINUX_CAPABILITY_U32S_3]{};
};
