#include "tests/server/visitor.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include "Classes/kernel/KNetSystem.h"
#include "engine/clock.h"

ink::Json Visitor::login(const std::string& user) {
    userId = sessionId = "";
    ink::Json account =
        data("loginByThirdParty", {"userIdThirdParty=" + user, "thirdPartyId=3", "token=t"});
    userId = account.text("userId");
    sessionId = account.text("sessionId");
    return account;
}

std::string Visitor::text(const std::string& act, std::initializer_list<std::string> params) {
    std::vector<std::string> all(params);
    all.push_back("act=" + act);
    all.push_back("versionId=1.0");
    const auto now = static_cast<long long>(ink::wallClock());
    all.push_back("requestTimestamp=" + std::to_string(clock != 0 ? clock : now));
    if (!userId.empty()) all.push_back("userId=" + userId);
    if (!sessionId.empty()) all.push_back("sessionId=" + sessionId);

    const auto reply = httplib::Client(host_).Post(path_, ZR::WriteSignedForm(all, signingKey),
                                                   "application/x-www-form-urlencoded");
    return reply ? reply->body : "";
}

ink::Json Visitor::data(const std::string& act, std::initializer_list<std::string> params) {
    const ink::Json reply = ask(act, params);
    EXPECT_EQ(reply.integer("code"), 1) << act;
    return reply["data"];
}
