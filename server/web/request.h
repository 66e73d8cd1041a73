#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace server {

// Request is what a client posted: parameters of the form key=value, and its signature over them.
class Request {
  public:
    Request() = default;
    explicit Request(std::string_view form);

    std::string text(std::string_view key) const;  // "" when absent
    long long number(std::string_view key) const;  // 0 when absent or no number
    bool has(std::string_view key) const { return find(key) != nullptr; }

    // Whether the request was signed with this key and arrived as it was signed.
    bool isSignedWith(const std::string& signingKey) const;

  private:
    const std::string* find(std::string_view key) const;

    std::vector<std::string> parameters_;  // without the signature
    std::string signature_;
};

}  // namespace server
