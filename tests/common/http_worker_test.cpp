#include <gtest/gtest.h>
#include <httplib.h>

#include <chrono>
#include <optional>

#include "Classes/Common/HttpTransfer.h"
#include "Classes/Common/HttpWorker.h"
#include "Classes/Common/MaskSecrets.h"

using namespace ZR;
using namespace std::chrono_literals;

namespace {

// A web server that answers each path in its own bad or good way.
struct HttpWorkerTest : testing::Test {
    HttpWorkerTest() {
        http_.set_keep_alive_max_count(1);
        http_.Post("/echo", [](const httplib::Request& request, httplib::Response& response) {
            response.set_content(request.body, "text/plain");
        });
        http_.Post("/broken", [](const httplib::Request&, httplib::Response& response) {
            response.status = 500;
            response.set_content("sorry", "text/plain");
        });
        // Zeros, which the log leaves out.
        http_.Post("/huge", [](const httplib::Request&, httplib::Response& response) {
            response.set_content(std::string(HttpWorker::kMaxReply + 10, '\0'), "text/plain");
        });
        http_.Post("/file", [](const httplib::Request&, httplib::Response& response) {
            response.set_redirect("file:///etc/hostname");
        });
        http_.Post("/never", [this](const httplib::Request&, httplib::Response&) {
            asked_ = true;
            while (!over_)
                std::this_thread::sleep_for(5ms);
        });
        url_ = "http://127.0.0.1:" + std::to_string(http_.bind_to_any_port("127.0.0.1"));
        thread_ = std::thread([this] { http_.listen_after_bind(); });
        while (!http_.is_running())
            std::this_thread::sleep_for(1ms);
    }
    ~HttpWorkerTest() override {
        over_ = true;
        http_.stop();
        thread_.join();
    }

    void send(HttpWorker& worker, const std::string& url, const std::string& body = "") {
        worker.Send({[=] {
                         return HttpWorker::Post{url, body};
                     },
                     [this](const HttpWorker::Response& response) {
                         replies_.push_back(response.body);
                         succeeded_.push_back(response.Succeeded());
                     }});
    }

    httplib::Server http_;
    std::thread thread_;
    std::string url_;
    std::vector<std::string> replies_;
    std::vector<bool> succeeded_;
    std::atomic<bool> asked_ = false;
    std::atomic<bool> over_ = false;
};

}  // namespace

TEST_F(HttpWorkerTest, EveryRequestYieldsOneReplyInOrder) {
    HttpWorker worker({});
    send(worker, url_ + "/echo", "first");
    send(worker, "http://127.0.0.1:1/");
    send(worker, url_ + "/broken");
    send(worker, url_ + "/echo", std::string(HttpWorker::kMaxBody + 1, 'x'));
    send(worker, url_ + "/huge");
    send(worker, url_ + "/file");
    send(worker, "file:///etc/hostname");
    send(worker, url_ + "/echo", "last");

    const auto end = std::chrono::steady_clock::now() + 10s;
    while (replies_.size() < 8 && std::chrono::steady_clock::now() < end) {
        const std::size_t before = replies_.size();
        worker.HandOver();
        EXPECT_LE(replies_.size(), before + 1);
        std::this_thread::sleep_for(1ms);
    }
    EXPECT_EQ(replies_,
              (std::vector<std::string>{"first", "", "sorry", "",
                                        std::string(HttpWorker::kMaxReply, '\0'), "", "", "last"}));
    EXPECT_EQ(succeeded_, (std::vector{true, false, false, false, false, false, false, true}));
    EXPECT_FALSE(worker.HandOver());
}

TEST_F(HttpWorkerTest, EndsAtOnceDuringATransfer) {
    std::optional<HttpWorker> worker(std::in_place, HttpWorker::Options{});
    send(*worker, url_ + "/never");
    send(*worker, url_ + "/echo");
    while (!asked_)
        std::this_thread::sleep_for(1ms);
    // Only the end is timed: on a busy machine the library's start alone takes longer.
    const auto start = std::chrono::steady_clock::now();
    worker.reset();
    EXPECT_LT(std::chrono::steady_clock::now() - start, 500ms);
    EXPECT_TRUE(replies_.empty());
}

TEST_F(HttpWorkerTest, WhatBeganEncryptedIsNotSentInTheClear) {
    constexpr const char* withoutCertificate = "AECDH-AES256-SHA:@SECLEVEL=0";
    httplib::SSLServer https([](SSL_CTX& context) {
        SSL_CTX_set_max_proto_version(&context, TLS1_2_VERSION);
        return SSL_CTX_set_cipher_list(&context, withoutCertificate) == 1;
    });
    https.set_keep_alive_max_count(1);
    https.Get("/", [this](const httplib::Request&, httplib::Response& response) {
        response.set_redirect(url_ + "/echo");
    });
    const int port = https.bind_to_any_port("127.0.0.1");
    const std::jthread thread([&] { https.listen_after_bind(); });
    while (!https.is_running())  // until then it can't be stopped
        std::this_thread::sleep_for(1ms);

    HttpTransfer transfer("https://127.0.0.1:" + std::to_string(port), {10s, 10s});
    transfer.Set(CURLOPT_PROXY, "");
    transfer.Set(CURLOPT_SSL_CIPHER_LIST, withoutCertificate);
    transfer.Set(CURLOPT_SSL_VERIFYPEER, 0L);
    transfer.Set(CURLOPT_SSL_VERIFYHOST, 0L);
    transfer.Set(CURLOPT_FOLLOWLOCATION, 1L);
    EXPECT_EQ(transfer.Perform({}), CURLE_UNSUPPORTED_PROTOCOL);
    https.stop();
}

TEST(MaskSecrets, LeavesNoSecretInTheLog) {
    EXPECT_EQ(MaskSecrets("act=login&sessionId=5b1c&token=a%26b"),
              "act=login&sessionId=***&token=***");
    EXPECT_EQ(MaskSecrets("act=register&password=1234&username=liubei&sign=9f0e"),
              "act=register&password=***&username=liubei&sign=***");
    EXPECT_EQ(MaskSecrets("act=getVipInfo&sign=9f0e"), "act=getVipInfo&sign=9f0e");
    EXPECT_EQ(MaskSecrets(R"({"sessionId" : "5b1c","cardPassword":"a\"b","cardNo":17,"hp":3})"),
              R"({"sessionId" : "***","cardPassword":"***","cardNo":***,"hp":3})");
    EXPECT_EQ(MaskSecrets(R"({"token":"","level":2} token)"), R"({"token":"","level":2} token)");
    EXPECT_EQ(MaskSecrets("{\"token\":\n\t\"a,b\"}"), "{\"token\":\n\t\"***\"}");
}
