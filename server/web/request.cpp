#include "server/web/request.h"

#include <algorithm>
#include <cstdlib>

#include "Classes/Common/CMD5.h"

namespace server {

namespace {

std::string_view keyOf(std::string_view parameter) {
    return parameter.substr(0, parameter.find('='));
}

int digit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    return -1;
}

// As every form is read: "+" is a blank, "%2B" a plus sign.
std::string decode(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '%' && i + 2 < text.size() && digit(text[i + 1]) >= 0 &&
            digit(text[i + 2]) >= 0) {
            plain += char(digit(text[i + 1]) * 16 + digit(text[i + 2]));
            i += 2;
        } else {
            plain += text[i] == '+' ? ' ' : text[i];
        }
    }
    return plain;
}

}  // namespace

Request::Request(std::string_view form) {
    while (!form.empty()) {
        const std::size_t end = std::min(form.find('&'), form.size());
        std::string parameter = decode(form.substr(0, end));
        form.remove_prefix(std::min(end + 1, form.size()));
        if (keyOf(parameter) == "sign")
            signature_ = parameter.substr(std::min<std::size_t>(5, parameter.size()));
        else if (!parameter.empty())
            parameters_.push_back(std::move(parameter));
    }
}

const std::string* Request::find(std::string_view key) const {
    const auto found = std::find_if(parameters_.begin(), parameters_.end(),
                                    [&](const std::string& one) { return keyOf(one) == key; });
    return found == parameters_.end() ? nullptr : &*found;
}

std::string Request::text(std::string_view key) const {
    const std::string* parameter = find(key);
    return parameter ? parameter->substr(std::min(key.size() + 1, parameter->size())) : "";
}

long long Request::number(std::string_view key) const {
    return std::strtoll(text(key).c_str(), nullptr, 10);
}

bool Request::isSignedWith(const std::string& signingKey) const {
    std::vector<std::string> sorted = parameters_;
    std::stable_sort(sorted.begin(), sorted.end(), [](const std::string& a, const std::string& b) {
        return keyOf(a) < keyOf(b);
    });
    std::string text;
    for (const std::string& parameter : sorted)
        text += parameter;
    ZR::CMD5 digest;
    digest.GenerateMD5(text + signingKey);
    return signature_ == digest.ToString();
}

}  // namespace server
