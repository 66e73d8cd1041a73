#pragma once

#include <functional>
#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <variant>

#include "Classes/records/ResDownLoadInfo.h"

struct sqlite3;
struct sqlite3_stmt;

namespace ZR {

// CCResRecordImplSqlLite is the local record of which version of each resource file is installed: a
// database in the resource folder, which CCUpdataAppResHelper keeps on the main thread.
//
// Every operation gives false, and logs it, when it fails; while no database is open, the queries
// do nothing and give true. Tables and columns are the caller's own fixed names, never outside
// text.
class CCResRecordImplSqlLite {
  public:
    using Rows = std::map<std::string, Client_ResConfigInfo>;

    // A missing file begins as a copy of the resource of the same name.
    bool OpenDB(const std::string& name);
    bool CloseDB();

    // The number of a row's columns; an empty table leaves `count` alone.
    bool GetRecordDataCount(const std::string& table, int& count);
    // A name that is in `out` already keeps its value.
    bool GetAllRecordData(const std::string& table, Rows& out);
    // Without such a row `out` stays as it was.
    bool GetRecordData(const std::string& table, const std::string& resId,
                       Client_ResConfigInfo& out);
    bool DoInsertData(const std::string& table, const Client_ResConfigInfo& info);
    // The value is the text of a number, and is stored as that number.
    bool DoUpdataData(const std::string& table, const std::string& resId, const std::string& column,
                      const std::string& value);
    bool DoDeletData(const std::string& table, const std::string& resId);

  private:
    using Value = std::variant<int, std::string>;
    struct Closer {
        void operator()(sqlite3* database) const;
    };

    bool Run(const std::string& sql, std::initializer_list<Value> values, const char* failure,
             const std::function<void(sqlite3_stmt* row)>& takeRow = {});

    std::unique_ptr<sqlite3, Closer> m_pDB;
};

}  // namespace ZR
