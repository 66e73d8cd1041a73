/*
 * Keeps a table of resource names and versions in an SQLite file in the resource folder. Opening
 * seeds the file when it isn't there yet, and must come after that folder was chosen. The reading
 * and writing methods build one statement each and pass it to a shared runner, which binds the
 * values, hands over the rows and logs failures. They answer whether the statement ran, not
 * whether it met a row.
 */
#include "Classes/UpdateAppRes/CCResRecordImplSqlLite.h"

#include <sqlite3.h>

#include "Classes/Common/StringUtil.h"
#include "Classes/UpdateAppRes/CBFileUtils.h"
#include "engine/files.h"
#include "engine/log.h"

namespace ZR {

namespace {

std::string TextOf(sqlite3_stmt* row, int column) {
    const unsigned char* text = sqlite3_column_text(row, column);
    // SQL NULL comes as a null pointer and becomes "". The text is copied because the library's
    // pointer doesn't outlive the next step.
    return text ? reinterpret_cast<const char*>(text) : "";
}

Client_ResConfigInfo InfoOf(sqlite3_stmt* row) {
    // Relies on the column order of the table: name first, version second.
    return {TextOf(row, 0), StringUtil::IntValue(TextOf(row, 1))};
}

}  // namespace

bool CCResRecordImplSqlLite::OpenDB(const std::string& name) {
    // While a database is open, another name is ignored and the open one stays in use.
    if (m_pDB) return true;
    const std::string path = CBFileUtils::GetInstance()->getAppResourcePath() + name;
    if (!CBFileUtils::checkFilePath(path)) {
        ink::writeFileSafely(path, ink::Files::instance().read(name).value_or(""));
    }
    // The library must not make the file where the seed failed: it would lack its table for good.
    sqlite3* database = nullptr;
    const int result = sqlite3_open_v2(path.c_str(), &database, SQLITE_OPEN_READWRITE, nullptr);
    // The library usually returns a handle even when opening fails, and that must be closed, too.
    // Hence it is owned before the result is looked at.
    m_pDB.reset(database);
    if (result == SQLITE_OK) {
        // Waiting for the disk four times a row takes a whole frame. The journal still outlives a
        // kill; a power cut may cost the record, whose files are then downloaded again.
        sqlite3_exec(database, "pragma synchronous = off", nullptr, nullptr, nullptr);
        return true;
    }
    ink::log("open database failed,  number%d", result);
    m_pDB.reset();
    return false;
}

bool CCResRecordImplSqlLite::CloseDB() {
    // The handle is given up first so that the owner doesn't close it a second time. With nothing
    // open, closing null counts as success.
    const int result = sqlite3_close(m_pDB.release());
    if (result != SQLITE_OK) ink::log("close database failed,  number%d", result);
    return result == SQLITE_OK;
}

void CCResRecordImplSqlLite::Closer::operator()(sqlite3* database) const {
    sqlite3_close(database);
}

bool CCResRecordImplSqlLite::GetRecordDataCount(const std::string& table, int& count) {
    return Run("select * from " + table, {}, "GetRecordCount data failed!",
               [&](sqlite3_stmt* row) { count = sqlite3_column_count(row); });
}

bool CCResRecordImplSqlLite::GetAllRecordData(const std::string& table, Rows& out) {
    return Run("select * from " + table, {}, "GetAllRecordData failed!", [&](sqlite3_stmt* row) {
        const Client_ResConfigInfo info = InfoOf(row);
        out.emplace(info.m_Name, info);
    });
}

bool CCResRecordImplSqlLite::GetRecordData(const std::string& table, const std::string& resId,
                                           Client_ResConfigInfo& out) {
    // An unknown id gives true and leaves the output as it was, so callers must prepare it to tell
    // the two cases apart.
    return Run("select * from " + table + " where res_id = ?", {resId}, "GetRecord data failed!",
               [&](sqlite3_stmt* row) { out = InfoOf(row); });
}

bool CCResRecordImplSqlLite::DoInsertData(const std::string& table,
                                          const Client_ResConfigInfo& info) {
    return Run("insert into " + table + " values (?, ?)", {info.m_Name, info.m_Version},
               "insert data failed!");
}

bool CCResRecordImplSqlLite::DoUpdataData(const std::string& table, const std::string& resId,
                                          const std::string& column, const std::string& value) {
    // Parameters can stand for values but not for names, so table and column go into the text
    // itself and must be plain identifiers. The value is stored as a number, whatever the column.
    return Run("update " + table + " set " + column + " = ? where res_id = ?",
               {StringUtil::IntValue(value), resId}, "update data failed!");
}

bool CCResRecordImplSqlLite::DoDeletData(const std::string& table, const std::string& resId) {
    return Run("delete from " + table + " where res_id = ?", {resId}, "delet data failed!");
}

bool CCResRecordImplSqlLite::Run(const std::string& sql, std::initializer_list<Value> values,
                                 const char* failure,
                                 const std::function<void(sqlite3_stmt*)>& takeRow) {
    // Without an open database nothing runs, no row is delivered, and the answer is still true.
    if (!m_pDB) return true;
    sqlite3_stmt* query = nullptr;
    int result = sqlite3_prepare_v2(m_pDB.get(), sql.c_str(), -1, &query, nullptr);
    // Finalizes the statement on every way out; after a failed preparation it is null, for which
    // nothing needs doing.
    const std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> owner(query,
                                                                           &sqlite3_finalize);
    int place = 0;
    // Places count from 1. The first failed binding ends the loop and keeps the statement from
    // running.
    for (const Value& value : values) {
        if (result != SQLITE_OK) break;
        const auto* text = std::get_if<std::string>(&value);
        // SQLITE_STATIC means the text isn't copied. The caller's list outlives this call, and
        // thus the statement.
        result = text ? sqlite3_bind_text(query, ++place, text->c_str(), -1, SQLITE_STATIC)
                      : sqlite3_bind_int(query, ++place, std::get<int>(value));
    }
    if (result == SQLITE_OK) {
        while ((result = sqlite3_step(query)) == SQLITE_ROW)
            takeRow(query);
    }
    // A completed statement ends with SQLITE_DONE, also when it had no rows; any other code is a
    // failure of preparing, binding or stepping.
    if (result != SQLITE_DONE) ink::log("%s", failure);
    return result == SQLITE_DONE;
}

}  // namespace ZR
