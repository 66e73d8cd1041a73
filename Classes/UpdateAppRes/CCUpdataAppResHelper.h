#pragma once

#include <deque>
#include <string>

#include "Classes/Common/Singleton.h"
#include "Classes/UpdateAppRes/CCResRecordImplSqlLite.h"
#include "Classes/UpdateAppRes/ResReleaseManager.h"

namespace ZR {

// CCUpdataAppResHelper stands between the login and the home city and sees to the game's resources.
// A pass of the update asks for the version of the whole set, fetches the list, downloads the files
// that differ from the local record, unpacks the packages and lets the player pass.
//
// A kill loses nothing, because each step is noted only when it is done: a file is in place before
// its row is written, all rows before the version of the set, a package's files before it goes.
class CCUpdataAppResHelper : public Singleton<CCUpdataAppResHelper>, public ink::Object {
  public:
    static constexpr int kVersionRequest = 0;

    CCUpdataAppResHelper();
    ~CCUpdataAppResHelper() override;  // breaks off a running pass

    // Lets the player pass, to the home city or to the choice of a role. With the setting "update",
    // the first call of a run begins a pass instead. For EVENT_CHECK_CLIENT_RES_VALID.
    void DoCheckClientResValid();

    // Only kVersionRequest carries parameters and begins a pass.
    void RequestResInfo(int kind);
    void UpdateResInfo(const std::string& text);

    // What the workers and the player have to say, by events.
    void DoRequestServerResInfoSuc();
    void DoRequestServerResInfoFail();
    void DoResDownLoadProgress(double fraction);
    void DoResDownLoadCallBack(const ResDownLoadResponInfo& response);
    void DoClientResDownLoadFail();  // the player wants the failed files tried again
    void DoResUnzipProgress(float fraction);
    void DoResUnzipCallBackSuc() { DoClientResUnzip(); }
    void DoResUnzipCallBackFail();

  private:
    struct Package {
        std::string name;
        bool hasFailed = false;
    };

    void UpdateInfos();
    void ShowLoadingLayer();
    bool DoGetServerResUpdataInfo();
    void GoClientResUpdata();
    void DoGetClientResUpdataInfo();
    void ReadyClientResDownLoad();
    void RecordFile(const Client_ResConfigInfo& file);
    void DoClientResDownLoadOver();
    void ResetClientResDownLoadData();
    void DoClientResUnzip();

    bool m_HasChecked = false;
    bool m_LoadingShown = false;
    int m_RequestKind = -1;
    std::string m_ResVersionId;
    std::string m_ResListUrl;

    CCResRecordImplSqlLite m_ResRecord;
    CCResRecordImplSqlLite::Rows m_ServerResInfos;
    CCResRecordImplSqlLite::Rows m_ClientResInfos;
    std::deque<Client_ResConfigInfo> m_DownLoadList;
    std::deque<Client_ResConfigInfo> m_FailedList;
    bool m_OffersRetry = false;
    bool m_HasRestarted = false;  // for a partial file, once a pass

    MyCCResReleaseManagerDelegate m_ReleaseDelegate;
    ResReleaseManager m_ResReleaseManager;
    Package m_CurUnzipFile;
    std::deque<Package> m_UnzipList;
};

}  // namespace ZR
