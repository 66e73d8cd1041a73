#include "Classes/kernel/KConfigSystem.h"
#include "Classes/kernel/KEventSystem.h"
#include "Classes/kernel/KNetSystem.h"
#include "bench/features.h"
#include "bench/measure.h"
#include "tests/kernel/running_core.h"

using namespace ZR;

void measureFramework() {
    const RunningCore core;

    KEventSystem events;
    events.Initial();
    int heard = 0;
    events.RegisterEvent(EVENT_UPDATE_HP_INFO, [&](const EVENT*, unsigned) { ++heard; });
    report("10,000 events posted and delivered", timeOf([&] {
               for (int i = 0; i < 10'000; ++i)
                   events.PushEvent(EVENT_UPDATE_HP_INFO, "1_2_3", i);
               events.ProcessEvent();
           }),
           10);

    report("all 25 tables read", timeOf([] {
               for (int table = TABLE_NICK_NAME_MAN; table <= TABLE_CODE_MESSAGE_TEXT; ++table) {
                   KGameRoot::s_pConfigSystem->CloseTableFile(table);
                   KGameRoot::s_pConfigSystem->GetTableFile(table);
               }
           }),
           50);

    const std::vector<std::string> params = {"act=getUserInfoForHome", "userId=10001",
                                             "versionId=1.0.0", "requestTimestamp=1798263933",
                                             "sessionId=5f0c2b8e7a914d36b2c7e15d80f3a964"};
    report("a request signed", timeOf([&] { WriteSignedForm(params, "5f0c2b8e7a914d36"); }), 0.05);
}
