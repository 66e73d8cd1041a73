#include "server/game_server.h"

#include <httplib.h>

#include <ctime>
#include <fstream>
#include <sstream>
#include <stdexcept>
#include <thread>

#include "server/web/file_host.h"
#include "server/web/game.h"
#include "server/web/platform.h"
#include "server/web/reception.h"

namespace server {

using namespace std::chrono_literals;

// The web side: it knows the addresses, and leads each request past the reception to whoever
// answers it.
struct GameServer::Web {
    explicit Web(const Options& options);
    ~Web();

    using Answer = std::function<std::string(const httplib::Request& request, std::string body)>;
    void post(const std::string& pattern, const Answer& answer);
    void addPlatform();
    void addFiles();
    using Order = std::function<const char*(const httplib::Request& request)>;
    void administer(const std::string& name, const Order& order);
    void addAdministration();
    std::string answerGame(int serverId, const std::string& form);
    void editLastPlayer(const std::function<void(PlayerState&)>& change);

    Game game;
    Reception reception;
    std::string host;
    FileHost files;
    httplib::Server http;
    std::thread thread;
};

GameServer::Web::Web(const Options& options) : game(options) {
    http.set_tcp_nodelay(true);
    http.set_keep_alive_max_count(1);  // an idle connection would hold up the end for seconds
    // The library would let two servers share one port, and each know half of the sessions.
    http.set_socket_options([](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    // Any page in the player's browser can send a request here, but no POST that doesn't name its
    // origin.
    http.set_pre_routing_handler([](const httplib::Request& request, httplib::Response& reply) {
        if (request.method != "POST" || !request.has_header("Origin"))
            return httplib::Server::HandlerResponse::Unhandled;
        reply.status = 403;
        return httplib::Server::HandlerResponse::Handled;
    });
    // The game sets its clock by this one.
    http.set_post_routing_handler([this](const httplib::Request&, httplib::Response& reply) {
        const std::time_t now = game.clock().now();
        std::tm day{};
        char text[30] = "";
        std::strftime(text, sizeof text, "%a, %d %b %Y %T GMT", gmtime_r(&now, &day));
        reply.set_header("Date", text);
    });
    post(R"((?:/s(\d{1,2}))?/Server/server/index\.php)",
         [this](const httplib::Request& request, const std::string& body) {
             const std::string server = request.matches[1];
             return answerGame(server.empty() ? 1 : std::stoi(server), body);
         });
    addPlatform();
    addAdministration();
    addFiles();

    const int port = options.port == 0 ? http.bind_to_any_port("127.0.0.1")
                     : http.bind_to_port("127.0.0.1", options.port) ? options.port
                                                                    : -1;
    if (port < 0)
        throw std::runtime_error("port " + std::to_string(options.port) +
                                 " is taken; close what uses it, or choose another with --port");
    host = "http://127.0.0.1:" + std::to_string(port);
    game.open(host);
    files = {options.files, game.filesAddress(), [this](auto time) { reception.pause(time); }};
    thread = std::thread([this] { http.listen_after_bind(); });
    while (!http.is_running())
        std::this_thread::sleep_for(1ms);
}

GameServer::Web::~Web() {
    reception.close();
    http.stop();
    thread.join();
}

// Bodies are taken as they come. The library would read a form by itself, and only a short one.
void GameServer::Web::post(const std::string& pattern, const Answer& answer) {
    http.Post(pattern, [answer](const httplib::Request& request, httplib::Response& response,
                                const httplib::ContentReader& read) {
        std::string body;
        read([&](const char* data, std::size_t size) {
            body.append(data, size);
            return true;
        });
        response.set_content(answer(request, std::move(body)), "application/json");
    });
}

// The publisher's servers, and the notice on the title screen.
void GameServer::Web::addPlatform() {
    post("/(?:user|order|inquire)", [this](const httplib::Request&, const std::string& body) {
        const PlatformRequest request(body);
        const Trouble made = reception.receive(request.act, body);
        if (made.reply) return *made.reply;
        const std::string reply = answerPlatform(game, request, made.refusal.value_or(0));
        if (made.isLost) return std::string();
        return made.spoil ? spoilReply(reply, *made.spoil) : reply;
    });
    http.Get(R"(/wuvo/\w+/notice\.html)", [](const httplib::Request&, httplib::Response& reply) {
        std::ostringstream page;
        page << std::ifstream(projectFolder() / "server/data/notice.html").rdbuf();
        reply.set_content(page.str(), "text/html");
    });
}

void GameServer::Web::addFiles() {
    http.Get("/files/(.+)", [this](const httplib::Request& request, httplib::Response& response) {
        const std::string name = request.matches[1];
        const Trouble made = reception.receiveForFile(name, request.method != "HEAD",
                                                      request.get_header_value("Range"));
        files.answer(name, made, request, response);
    });
}

void GameServer::Web::administer(const std::string& name, const Order& order) {
    http.Post("/admin/" + name, [order](const httplib::Request& request, httplib::Response& reply) {
        reply.set_content(order(request), "text/plain");
    });
}

// For playing by hand: the server's troubles and its time, from the command line.
void GameServer::Web::addAdministration() {
    administer("trouble", [this](const httplib::Request& request) {
        std::optional<Trouble> made = Trouble::read(request.get_param_value("how"));
        if (!made)
            return "how=201, empty, nonsense, nodata, lost, late:3000 or spoil:7;\n"
                   "for a file 503, late:3000, cut:300, slow:50, noranges or nolength\n";
        if (request.has_param("times"))
            made->times = std::atoi(request.get_param_value("times").c_str());
        reception.order(request.get_param_value("act"), *made);
        return "done\n";
    });
    administer("mend", [this](const httplib::Request&) {
        reception.mendAll();
        return "done\n";
    });
    administer("skip", [this](const httplib::Request& request) {
        game.clock().skip(std::max(0, std::atoi(request.get_param_value("seconds").c_str())));
        return "done\n";
    });
}

std::string GameServer::Web::answerGame(int serverId, const std::string& form) {
    const Request request(form);
    const Trouble made = reception.receive(request.text("act"), form);
    if (made.refusal) return "{\"code\":" + std::to_string(*made.refusal) + "}";
    if (made.reply) return *made.reply;
    const std::string reply = game.answer(serverId, request);
    if (made.isLost) return "";
    return made.spoil ? spoilReply(reply, *made.spoil) : reply;
}

void GameServer::Web::editLastPlayer(const std::function<void(PlayerState&)>& change) {
    if (!game.edit(game.lastLogin(), change)) throw std::logic_error("nobody has logged in");
}

GameServer::GameServer(const Options& options) : web_(std::make_unique<Web>(options)) {}

GameServer::~GameServer() = default;

const std::string& GameServer::host() const {
    return web_->host;
}

std::string GameServer::url() const {
    return web_->host + "/Server/server/index.php?";
}

void GameServer::trouble(const std::string& act, Trouble trouble) {
    web_->reception.order(act, std::move(trouble));
}

void GameServer::mend(const std::string& act) {
    web_->reception.mend(act);
}

void GameServer::skip(std::chrono::seconds time) {
    web_->game.clock().skip(time.count());
}

PlayerState GameServer::player() const {
    PlayerState copy;
    web_->editLastPlayer([&](const PlayerState& player) { copy = player; });
    return copy;
}

void GameServer::edit(const std::function<void(PlayerState&)>& change) {
    web_->editLastPlayer(change);
}

int GameServer::count(const std::string& act) const {
    return web_->reception.seen(act).count;
}

Request GameServer::last(const std::string& act) const {
    return Request(lastBody(act));
}

std::string GameServer::lastBody(const std::string& act) const {
    return web_->reception.seen(act).last;
}

std::vector<std::string> GameServer::ranges(const std::string& file) const {
    return web_->reception.ranges(file);
}

}  // namespace server
