/*
 * Runs the resource update as a chain of short steps, each started by an event or by the end of
 * the step before. The server's reply gives a version and a list address; a version equal to the
 * stored one skips the list, another leads to its download, a comparison with the local record and
 * the differing files. Between events the queues hold what is left to do, and one file or package
 * is under way at a time. With no download left, the version is stored, the packages in the
 * resource folder are unpacked and the player passes.
 */
#include "Classes/UpdateAppRes/CCUpdataAppResHelper.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <set>
#include <utility>

#include "Classes/Common/ResourceNames.h"
#include "Classes/Common/Settings.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/UpdateAppRes/CBFileUtils.h"
#include "Classes/UpdateAppRes/MyCCBHttpDownloadHelper.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/kernel/KTableFile.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/PlayerData.h"
#include "engine/files.h"
#include "engine/log.h"

namespace fs = std::filesystem;

namespace ZR {

namespace {

constexpr const char* kVersionKey = "res_version";
constexpr const char* kRecordTable = "table001";
constexpr const char* kVersionColumn = "res_version";
constexpr int kStaysWhenFull = 0;  // the bar fills once for every file

// The order agrees with the column types that OpenList demands, so the two change together.
enum ListColumn { LIST_NAME, LIST_VERSION, LIST_URL };
constexpr std::uintmax_t kLargestList = 16 << 20;  // bytes, enough for 100,000 files

const std::string& ResourceFolder() {
    return CBFileUtils::GetInstance()->getAppResourcePath();
}

// The plain files that lie directly in the resource folder.
std::set<std::string> ListResourceFolder() {
    std::set<std::string> names;
    // A folder that can't be opened gives the end iterator, and so an empty set; an error on the
    // way ends the loop with the names found so far.
    std::error_code error;
    for (fs::directory_iterator entry(ResourceFolder(), error), end; entry != end;
         entry.increment(error)) {
        // The listing knows the types: thousands of files cost no call each.
        std::error_code unknown;
        if (!entry->is_symlink(unknown) && entry->is_regular_file(unknown)) {
            names.insert(entry->path().filename().string());
        }
    }
    return names;
}

// True of a partial file's note as well: "a.png.temp.temp" ends like "a.png.temp".
bool IsPartial(const std::string& name) {
    return name.ends_with(kPartialEnding);
}

// Text may follow the ending: "a.zip.1" counts, while "a.zip.temp" is a download that has not
// arrived in full.
bool IsPackage(const std::string& name) {
    return name.find(".zip") != std::string::npos && !IsPartial(name);
}

// Under other column types every row would read as empty, and the whole set as current. A NUL would
// end the table early. And a table gives each row a cell for every column, however many the first
// line names.
bool OpenList(KTableFile& list, const fs::path& path) {
    std::error_code error;
    // Asked before the read, so that an oversized file never gets into memory. A failing file_size
    // gives the largest value there is, and both tests refuse it.
    if (fs::file_size(path, error) > kLargestList || error) return false;
    const std::string text = ink::Files::instance().read(path.string()).value_or("");
    std::string_view lines = text;
    const std::vector<std::string> types = {"STRING", "INT", "STRING"};
    return text.find('\0') == std::string::npos &&
           StringUtil::Split(StringUtil::GetLine(lines).value_or(""), "\t") == types &&
           list.Parse(text);
}

bool IsIgnored(const Client_ResConfigInfo& row) {
    return row.m_Name.empty() || row.m_Url.empty();
}

// A file under the list's own name would be taken for a new list, again and again.
bool IsSafe(const Client_ResConfigInfo& row) {
    return row.m_Name != kResourceListName && IsSafeResourceName(ResourceFolder(), row.m_Name) &&
           IsSafeDownload(ResourceFolder(), FolderPart(row.m_Name), row.m_Url);
}

// The queue must not be empty, as front on an empty deque is undefined; both callers test that
// first.
template <class T>
T TakeFront(std::deque<T>& queue) {
    T front = std::move(queue.front());
    queue.pop_front();
    return front;
}

void LetPlayerPass() {
    const PlayerData* player = Game().m_pPlayerData;
    const bool hasRole = player && player->m_AvatarId != 0;
    Post(hasRole ? EVENT_RESET_BASE_SCENCE : EVENT_SHOW_SELECT_ROLE_SCENCE);
}

}  // namespace

CCUpdataAppResHelper::CCUpdataAppResHelper() {
    // The delegate is declared before the manager and so outlives its thread.
    m_ResReleaseManager.setDelegate(&m_ReleaseDelegate);
    KGlobalObject::SetLive(this);
}

CCUpdataAppResHelper::~CCUpdataAppResHelper() {
    MyCCBHttpDownloadHelper::Destory();
}

void CCUpdataAppResHelper::DoCheckClientResValid() {
    // The flag is set even when the setting is off, so turning it on later in the run begins no
    // pass.
    const bool isFirst = !std::exchange(m_HasChecked, true);
    if (isFirst && Settings::Get().update == "on") return RequestResInfo(kVersionRequest);
    LetPlayerPass();
}

// --- The version and the list -------------------------------------------------------------------

void CCUpdataAppResHelper::RequestResInfo(int kind) {
    // UpdateResInfo goes by the kind of the latest request, since it gets only the reply's text.
    m_RequestKind = kind;
    DATA_PACK pack{.id = PACK_UPDATA_APP_RES_INFO, .raisedIndicator = true};
    if (kind == kVersionRequest) {
        pack.Add("act", "resourceDownload").Add("screenId", Game().m_PicScale);
    }
    KGameRoot::s_pNetSystem->SendPacket(&pack, 0, Settings::Get().serverUrl);
    Post(EVENT_SHOW_NET_INDICATOR);
}

void CCUpdataAppResHelper::UpdateResInfo(const std::string& text) {
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    if (!reply.Accept() || m_RequestKind != kVersionRequest) return;
    if (reply.HasCode() && reply.Data()) {
        m_ResVersionId = reply.Data().text("resourceVersionId");
        m_ResListUrl = ZBase64::Decode(reply.Data().text("resourceUrl"));
    }
    UpdateInfos();
}

void CCUpdataAppResHelper::UpdateInfos() {
    const std::string installed = KGameRoot::s_pUserDefault->GetStringForKey(kVersionKey);
    ink::log("ClientResRecordVersion:::%s", installed.c_str());
    // Filling the maps never replaces a name that is there already, so rows of an earlier pass
    // must go first.
    ResetClientResDownLoadData();
    m_HasRestarted = false;
    // Even then partial files and packages may lie in the folder from a run that was cut short,
    // and DoClientResDownLoadOver sees to both.
    if (installed == m_ResVersionId) return DoClientResDownLoadOver();
    ShowLoadingLayer();
    MyCCBHttpDownloadHelper::GetInstance()->DoDownLoad({kResourceListName, m_ResListUrl, "", "1"});
}

void CCUpdataAppResHelper::ShowLoadingLayer() {
    Post(EVENT_SHOW_LOADING_LAYER, kLoaded);
    m_LoadingShown = true;
}

void CCUpdataAppResHelper::DoRequestServerResInfoSuc() {
    if (!DoGetServerResUpdataInfo()) return Post(EVENT_DO_REQUEST_SERVER_RES_INFO_FAIL);
    GoClientResUpdata();
}

void CCUpdataAppResHelper::DoRequestServerResInfoFail() {
    ink::log("CCUpdataAppResHelper::DoRequestServerResInfoFail");
    Post(EVENT_REMOVE_LOADING_LAYER);
    Post(EVENT_SHOW_TIP_MSG, "资源更新列表加载失败，请稍后重新加载该资源！");
}

// Takes nothing of a list that can't be read or has a bad row, and gives false.
bool CCUpdataAppResHelper::DoGetServerResUpdataInfo() {
    KTableFile list(TABLE_RES_CONFIG_INFO);
    if (!IsSafeDownload(ResourceFolder(), "", m_ResListUrl) ||
        !OpenList(list, fs::absolute(ResourceFolder() + FilePart(m_ResListUrl)))) {
        return false;
    }
    // Gathered apart from the member, so that a bad row far down leaves nothing of the rows before
    // it.
    CCResRecordImplSqlLite::Rows rows;
    for (int line = 0; line < list.GetRecordsNum(); ++line) {
        const TableRow cells = list.FindFieldByLine(line);
        const Client_ResConfigInfo row{cells.Text(LIST_NAME), cells.Int(LIST_VERSION),
                                       cells.Text(LIST_URL)};
        if (IsIgnored(row)) continue;
        if (!IsSafe(row)) {
            ink::log("row %d of the resource list is refused", line + 1);
            return false;
        }
        // The first row of a name wins: versions 3 and then 5 for "a.png" leave 3.
        rows.emplace(row.m_Name, row);
    }
    m_ServerResInfos.merge(rows);
    return true;
}

// --- The files ----------------------------------------------------------------------------------

void CCUpdataAppResHelper::GoClientResUpdata() {
    Post(EVENT_UPDATA_LOADING_LAYER_TIP,
         "WIFI网络环境加载完成约2分钟，完成后可体验更多精彩内容#"
         "若中途断开再进入可继续加载。(强烈建议您使用WIFI下载)");
    DoGetClientResUpdataInfo();
    ReadyClientResDownLoad();
}

// To a record that can't be read, every file is new.
void CCUpdataAppResHelper::DoGetClientResUpdataInfo() {
    m_ResRecord.OpenDB(kResRecordName);
    m_ResRecord.GetAllRecordData(kRecordTable, m_ClientResInfos);
    for (const auto& [name, wanted] : m_ServerResInfos) {
        const auto known = m_ClientResInfos.find(name);
        // Any difference counts, not only a higher number: with 5 on record and 4 in the list, the
        // file is fetched again. A recorded file that the list lacks is left alone.
        if (known == m_ClientResInfos.end() || known->second.m_Version != wanted.m_Version) {
            m_DownLoadList.push_back(wanted);
        }
    }
}

// Comes round again after each file, so one request is out at a time. Failed files wait until the
// others are through, and the end is reached only with both queues empty.
void CCUpdataAppResHelper::ReadyClientResDownLoad() {
    Post(EVENT_UPDATE_LOADING_LAYER, 0);
    if (!m_DownLoadList.empty()) {
        const Client_ResConfigInfo file = TakeFront(m_DownLoadList);
        MyCCBHttpDownloadHelper::GetInstance()->DoDownLoad(
            {file.m_Name, file.m_Url, FolderPart(file.m_Name), std::to_string(file.m_Version)});
    } else if (!m_FailedList.empty()) {
        m_OffersRetry = true;
        Post(EVENT_SHOW_REDOWNLOAD_CLIENT_RES, "部分资源加载失败，请重新加载这些资源！");
    } else {
        DoClientResDownLoadOver();
    }
}

void CCUpdataAppResHelper::DoResDownLoadProgress(double fraction) {
    Post(EVENT_UPDATE_LOADING_LAYER, std::ceil(fraction * kLoaded), kStaysWhenFull);
}

void CCUpdataAppResHelper::DoResDownLoadCallBack(const ResDownLoadResponInfo& response) {
    const Client_ResConfigInfo file{response.m_Name, StringUtil::IntValue(response.m_Version),
                                    response.m_Url};
    if (response.m_Success) {
        RecordFile(file);
    } else {
        m_FailedList.push_back(file);
    }
    ReadyClientResDownLoad();
}

void CCUpdataAppResHelper::RecordFile(const Client_ResConfigInfo& file) {
    Client_ResConfigInfo known;
    m_ResRecord.GetRecordData(kRecordTable, file.m_Name, known);
    // GetRecordData leaves the row untouched when there is none, so an empty name means that the
    // file is new to the record.
    if (known.m_Name.empty()) {
        m_ResRecord.DoInsertData(kRecordTable, file);
    } else {
        // The comparison looks at nothing but the version, so a changed address need not be
        // written.
        m_ResRecord.DoUpdataData(kRecordTable, file.m_Name, kVersionColumn,
                                 std::to_string(file.m_Version));
    }
}

void CCUpdataAppResHelper::DoClientResDownLoadFail() {
    // A second tap would find no failure left, and store the version of a set that isn't there.
    if (!std::exchange(m_OffersRetry, false)) return;
    m_DownLoadList = std::exchange(m_FailedList, {});
    ReadyClientResDownLoad();
}

void CCUpdataAppResHelper::DoClientResDownLoadOver() {
    const std::set<std::string> files = ListResourceFolder();
    // Before the restart, whose downloads need it when the versions were equal.
    if (!m_LoadingShown) ShowLoadingLayer();
    // Downloads left unfinished get one more round. The flag changes only when there is a partial
    // file, and on the second arrival the pass goes on in spite of it; one that no row of the list
    // accounts for would otherwise bring it back here for ever.
    if (std::ranges::any_of(files, IsPartial) && !std::exchange(m_HasRestarted, true)) {
        DoGetServerResUpdataInfo();  // with equal versions there may be no list
        return GoClientResUpdata();
    }
    MyCCBHttpDownloadHelper::Destory();
    KGameRoot::s_pUserDefault->SetStringForKey(kVersionKey, m_ResVersionId);
    ResetClientResDownLoadData();
    Game().m_ResDownloadDone = true;
    m_ResRecord.CloseDB();
    m_UnzipList.clear();
    for (const std::string& name : files) {
        // Taken from the folder and not from the downloads, so a package that an earlier run left
        // behind is unpacked too.
        if (IsPackage(name)) m_UnzipList.push_back({name});
    }
    DoClientResUnzip();
}

void CCUpdataAppResHelper::ResetClientResDownLoadData() {
    m_ServerResInfos.clear();
    m_ClientResInfos.clear();
    m_DownLoadList.clear();
    m_FailedList.clear();
    m_OffersRetry = false;
}

// --- The packages -------------------------------------------------------------------------------

void CCUpdataAppResHelper::DoClientResUnzip() {
    if (m_UnzipList.empty()) {
        Post(EVENT_REMOVE_LOADING_LAYER);
        return LetPlayerPass();
    }
    m_CurUnzipFile = TakeFront(m_UnzipList);
    // The return value can go unread: a thread that can't start is reported through the delegate
    // as well.
    m_ResReleaseManager.releaseAppResource2Local(ResourceFolder() + m_CurUnzipFile.name, false);
}

void CCUpdataAppResHelper::DoResUnzipProgress(float fraction) {
    // With 100 entries, all under "Resources/", the last fraction is 101 / 100, so the value may
    // pass kLoaded.
    Post(EVENT_UPDATE_LOADING_LAYER, int(std::ceil(fraction * kLoaded)), kStaysWhenFull);
}

void CCUpdataAppResHelper::DoResUnzipCallBackFail() {
    // One more try, after the others: if "a" of "a, b" fails, the queue is "b, a". A second
    // failure drops it from the queue, but the file stays for a later pass to find.
    if (!m_CurUnzipFile.hasFailed) m_UnzipList.push_back({m_CurUnzipFile.name, true});
    DoClientResUnzip();
}

// --- Events and replies -------------------------------------------------------------------------

namespace {

using Helper = CCUpdataAppResHelper;

// What the workers report means nothing while there is no helper.
template <class Function>
bool Relay(EventId id, Function function) {
    return HandleEvent(id, [function](const EVENT& event) {
        Helper* helper = KGlobalObject::Live<Helper>();
        if (!helper) return;
        // A function that needs nothing but the helper is called so; the progress ones also get
        // the event's first text as a number.
        if constexpr (std::is_invocable_v<Function, Helper&>) {
            std::invoke(function, *helper);
        } else {
            std::invoke(function, *helper, StringUtil::DoubleValue(event.Text(0)));
        }
    });
}

void TakeDownload(Helper& helper) {
    helper.DoResDownLoadCallBack(Game().m_pResDownLoadResponInfo.Make());
}

bool TakeReply(const std::string& text) {
    Helper* helper = KGlobalObject::Live<Helper>();
    if (helper) helper->UpdateResInfo(text);
    return helper != nullptr;
}

// The check and the retry may create the helper through GetInstance, the others reach only one
// that exists. Each call has to give true, or the handlers after it are not registered.
const bool registered =
    HandleReply(PACK_UPDATA_APP_RES_INFO, TakeReply) &&
    HandleEvent(EVENT_CHECK_CLIENT_RES_VALID,
                [](const EVENT&) { Helper::GetInstance()->DoCheckClientResValid(); }) &&
    HandleEvent(EVENT_RE_RES_DOWNLOAD,
                [](const EVENT&) { Helper::GetInstance()->DoClientResDownLoadFail(); }) &&
    Relay(EVENT_DO_REQUEST_SERVER_RES_INFO_SUC, &Helper::DoRequestServerResInfoSuc) &&
    Relay(EVENT_DO_REQUEST_SERVER_RES_INFO_FAIL, &Helper::DoRequestServerResInfoFail) &&
    Relay(EVENT_DO_RES_DOWNLOAD_CALLBACK, &TakeDownload) &&
    Relay(EVENT_DO_RES_DOWNLOAD_PROGRESS, &Helper::DoResDownLoadProgress) &&
    Relay(EVENT_DO_RES_UNZIP_CALLBACK_SUC, &Helper::DoResUnzipCallBackSuc) &&
    Relay(EVENT_DO_RES_UNZIP_CALLBACK_FAIL, &Helper::DoResUnzipCallBackFail) &&
    Relay(EVENT_DO_RES_UNZIP_PROGRESS, &Helper::DoResUnzipProgress);

}  // namespace

}  // namespace ZR
