#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <unordered_set>
#include <variant>
#include <vector>

namespace ZR {

// One cell of a table: a number, or a text that lives as long as the table.
using FIELD = std::variant<std::int32_t, float, const char*>;

// TableRow is one row of a table, or no row at all. Columns count from 0; a missing row, a missing
// column or one of another type reads as 0 and "".
class TableRow {
  public:
    TableRow() = default;
    explicit TableRow(std::span<const FIELD> fields) : m_Fields(fields) {}

    explicit operator bool() const { return !m_Fields.empty(); }
    int Int(std::size_t column) const { return Get<std::int32_t>(column, 0); }
    float Float(std::size_t column) const { return Get<float>(column, 0); }
    const char* Text(std::size_t column) const { return Get<const char*>(column, ""); }

  private:
    template <class T>
    T Get(std::size_t column, T otherwise) const {
        const T* value = column < m_Fields.size() ? std::get_if<T>(&m_Fields[column]) : nullptr;
        return value ? *value : otherwise;
    }

    std::span<const FIELD> m_Fields;
};

// KTableFile is one loaded configuration table: tab-separated text with a first line of column
// types (INT, FLOAT, STRING), lines that begin with "#" being comments. A run of tabs is one
// separator, so no cell inside a row may be empty.
class KTableFile {
  public:
    explicit KTableFile(unsigned id) : m_ID(id) {}
    KTableFile(const KTableFile&) = delete;
    KTableFile& operator=(const KTableFile&) = delete;

    bool OpenTableFile(const std::string& path);  // a resource name or an absolute path
    bool Parse(std::string_view text);

    unsigned GetID() const { return m_ID; }
    int GetFieldsNum() const { return static_cast<int>(m_Types.size()); }
    int GetRecordsNum() const { return m_Records; }

    // The row whose first column holds the key. Indexing ends at the first key that is there twice:
    // the rows from there on are only reached by line or by FindFirst.
    TableRow FindFieldByIndex(int key) const;
    TableRow FindFieldByLine(int line) const;
    // The first row with that number or text in its first column.
    TableRow FindFirst(int key) const;
    TableRow FindFirst(std::string_view key) const;
    // All texts of a first column of texts, in byte order, each with the line where it first
    // stands.
    const std::map<std::string_view, int>& GetTextKeys() const { return m_LineOfText; }

  private:
    enum class FieldType { Int, Float, String };

    bool ParseHeader(std::string_view line);
    void ParseRow(std::string_view line);
    const char* Keep(const std::string& text);
    void CreateIndex();

    unsigned m_ID;
    std::vector<FieldType> m_Types;
    int m_Records = 0;
    std::vector<FIELD> m_Cells;               // row after row
    std::unordered_set<std::string> m_Texts;  // each text of the table once
    std::map<int, int> m_LineOfNumber;        // by the first column
    std::map<std::string_view, int> m_LineOfText;
    int m_FirstRepeat = 0;  // where indexing ends
};

}  // namespace ZR
