/*
 * Answers a request for a file with a status, a stream and a size, which the steps here pass on as
 * a Body. The name is looked up in the folder, then an error page, the filled-in resource list or
 * the plain file is chosen, and a single range may cut it. What is left goes out block by block. A
 * Trouble can change each stage: refuse, ignore ranges, hide the length, slow down or break off.
 */
#include "server/web/file_host.h"

#include <httplib.h>

#include <algorithm>
#include <fstream>
#include <memory>
#include <optional>
#include <regex>
#include <sstream>

namespace fs = std::filesystem;

namespace server {

namespace {

enum Status { Whole = 200, Partial = 206, NotFound = 404, BadRange = 416 };

struct Body {
    int status;
    std::shared_ptr<std::istream> stream;
    std::streamoff size;  // from where the stream stands
};

Body textBody(int status, const std::string& text) {
    return {status, std::make_shared<std::istringstream>(text), std::streamoff(text.size())};
}

Body errorPage(int status) {
    return textBody(status, "<html><h1>Error " + std::to_string(status) + "</h1></html>\n");
}

// Links and ".." are followed first, and what they lead to has to lie in the folder.
std::optional<fs::path> findFile(const fs::path& folder, const std::string& name) {
    std::error_code error;
    const fs::path root = fs::canonical(folder, error);
    // An empty name of a folder is no folder, whatever canonical() makes of it.
    if (folder.empty() || error) return std::nullopt;
    const fs::path file = fs::canonical(root / name, error);
    // Joining with "" adds a closing separator, so that a neighbour such as "files-old" doesn't
    // count as inside "files".
    const bool isInside = !error && file.string().starts_with((root / "").string());
    return isInside && fs::is_regular_file(file, error) ? std::optional(file) : std::nullopt;
}

// Read into memory as a whole, because the size is known only after the address has been filled
// in.
Body listBody(const fs::path& file, const std::string& address) {
    std::ostringstream list;
    list << std::ifstream(file).rdbuf();
    return textBody(Whole, std::regex_replace(list.str(), std::regex(R"(\{files\})"), address));
}

Body fileBody(const fs::path& file) {
    return {Whole, std::make_shared<std::ifstream>(file, std::ios::binary),
            std::streamoff(fs::file_size(file))};
}

// "300-", "300-399" or the last bytes, "-100"; what isn't there is -1.
Body cutToRange(Body body, httplib::Range range, httplib::Response& response) {
    const auto [from, to] = range;
    // Of 1000 bytes, "-100" gives 900 to 999 and "300-399" gives 300 to 399. More last bytes than
    // there are mean all of them, and an end past the body becomes its last byte.
    const std::streamoff first = from >= 0 ? from : std::max<std::streamoff>(body.size - to, 0);
    const std::streamoff last = from >= 0 && to >= 0 && to < body.size ? to : body.size - 1;
    // Also true for an empty body, whose last byte would be -1.
    if (first > last) return errorPage(BadRange);
    response.set_header("Content-Range", "bytes " + std::to_string(first) + "-" +
                                             std::to_string(last) + "/" +
                                             std::to_string(body.size));
    // Keeps the rule of Body that size counts from where the stream stands.
    body.stream->seekg(first);
    return {Partial, body.stream, last - first + 1};
}

}  // namespace

void FileHost::answer(const std::string& name, const Trouble& trouble,
                      const httplib::Request& request, httplib::Response& response) const {
    const std::optional<fs::path> file = findFile(folder, name);
    Body body = trouble.refusal || !file ? errorPage(trouble.refusal.value_or(NotFound))
                : name == resourceList   ? listBody(*file, address)
                                         : fileBody(*file);
    // Error pages are never cut, and a request for several ranges gets the whole file.
    if (body.status == Whole && request.ranges.size() == 1 && !trouble.ignoresRanges)
        body = cutToRange(body, request.ranges.front(), response);
    // Some versions of the library would cut once more, and whatever the trouble.
    const_cast<httplib::Request&>(request).ranges.clear();

    response.status = body.status;
    if (!trouble.hidesLength) response.set_header("Content-Length", std::to_string(body.size));
    // Runs after answer() has returned: the copied body keeps the stream alive, but this FileHost
    // has to outlive the sending.
    const auto send = [this, body, trouble](std::size_t sent, httplib::DataSink& sink) {
        char block[Trouble::blockSize];
        // A cut counts from the start of what is sent, while Content-Length above still promises
        // the full size.
        const auto end = std::min<std::streamoff>(body.size, trouble.cut.value_or(body.size));
        // The stream remembers its own place; sent only shortens the last block. At the end, or at
        // a cut, 0 bytes are read.
        body.stream->read(block, std::min<std::streamoff>(sizeof block, end - sent));
        if (body.stream->gcount() == 0) return false;  // closes the connection
        if (trouble.slow.count() > 0) pause(trouble.slow);
        return sink.write(block, body.stream->gcount());
    };
    response.set_content_provider("application/octet-stream", send);
}

}  // namespace server
