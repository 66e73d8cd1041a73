#pragma once

#include <chrono>
#include <filesystem>
#include <functional>
#include <string>

#include "server/web/trouble.h"

namespace httplib {
struct Request;
struct Response;
}  // namespace httplib

namespace server {

// The list of the resource update, among the files. Only a running server knows its port, so
// "{files}" in it is sent as the address of the folder.
inline constexpr const char* resourceList = "resources.txt";

// FileHost answers HEAD and GET for the plain files of one folder, whole or from an offset on, and
// for nothing outside it. It may be called from any thread.
struct FileHost {
    std::filesystem::path folder;  // when empty, no file is found
    std::string address;           // where clients reach it, without the closing "/"
    std::function<void(std::chrono::milliseconds)> pause;

    void answer(const std::string& name, const Trouble& trouble, const httplib::Request& request,
                httplib::Response& response) const;
};

}  // namespace server
