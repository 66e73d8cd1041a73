#pragma once

#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "server/web/trouble.h"

namespace server {

// Reception is what every request passes on its way in. It notes the request, for tests to look
// at, and hands out the trouble that has been ordered for it. It may be called from any thread.
class Reception {
  public:
    // For an "act=", for all of them ("*"), or for a served file.
    void order(const std::string& name, Trouble trouble);
    void mend(const std::string& name);
    void mendAll();

    // Both wait when the reply is to come late.
    Trouble receive(const std::string& act, const std::string& body);
    Trouble receiveForFile(const std::string& name, bool wantsBody, const std::string& range);

    struct Seen {
        int count = 0;
        std::string last;  // the body
    };
    Seen seen(const std::string& act);
    std::vector<std::string> ranges(const std::string& file);

    // Closing cuts all pauses short, or a late reply would hold up the server's end.
    void pause(std::chrono::milliseconds time);
    void close();

  private:
    Trouble useUp(const std::string& name);

    std::mutex lock_;
    std::condition_variable closing_;
    bool closed_ = false;
    std::map<std::string, Trouble> troubles_;
    std::map<std::string, Seen> seen_;
    std::map<std::string, std::vector<std::string>> ranges_;
};

}  // namespace server
