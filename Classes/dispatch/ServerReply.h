#pragma once

#include <string>

#include "engine/json.h"

namespace ZR {

// ServerReply reads the envelope of every answer of the game server: {"code":1,"data":...}. The
// screens differ in what they make of a failure; they say so here and get the telling done:
//
//   const ServerReply reply(text);
//   if (!reply.Accept({.offersGold = true})) return ClosePanel(m_pBgSprite.get());
class ServerReply {
  public:
    enum : int {
        SUCCESS = 1,
        NEED_LOGIN = 2,
        SHORT_OF_GOLD = 201,
        SHORT_OF_STAMINA = 202,
        LOGGED_IN_ELSEWHERE = 103,
        SESSION_EXPIRED = 104,
    };
    // In place of a tip's code: the server may have acted, but its answer can't be read. It is a
    // word, as every number may be a code of the server's.
    static constexpr const char* LOST = "lost";
    // Whether a tip with this code leads back to the login.
    static bool EndsSession(int code) {
        return code == NEED_LOGIN || code == LOGGED_IN_ELSEWHERE || code == SESSION_EXPIRED;
    }

    // The town's screens take an answer without a code for a good one.
    enum CodeRule { CODE_REQUIRED, CODE_OPTIONAL };

    explicit ServerReply(const std::string& text, CodeRule rule = CODE_REQUIRED);

    bool IsReadable() const { return bool(m_Root); }
    bool HasCode() const { return m_Root.has("code"); }
    // No code counts as a failure without a number: 0.
    int Code() const { return m_Code; }
    bool Succeeded() const { return m_Code == SUCCESS; }
    const ink::Json& Data() const { return m_Data; }  // nothing when it is null

    struct Failure {
        // Shortage of gold leads to the offer to buy some instead of a tip.
        bool offersGold = false;
        // Only a tip that knows its code leads back to the login when the session has ended.
        bool tellsCode = true;
    };
    // True on success. A failure is told to the player, and whatever covers the scene until the
    // reply comes goes: the network indicator and the loading layer. JSON that lacks the code is
    // passed over without a word.
    bool Accept(const Failure& failure) const;
    bool Accept() const { return Accept(Failure{}); }
    // For who can't go on without the data: a reply that lacks something is told, too, as one that
    // can't be read.
    bool AcceptData(const Failure& failure) const;
    bool AcceptData() const { return AcceptData(Failure{}); }

  private:
    ink::Json m_Root;
    ink::Json m_Data;
    int m_Code = 0;
};

// What every screen says when nothing sensible came back.
inline constexpr const char* kBadNetwork = "网络不给力，请稍后重试!";

}  // namespace ZR
