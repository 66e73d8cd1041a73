/*
 * Turns tab-separated text into typed cells in one flat vector and finds rows by line or by first
 * column. Parse() reads the line of types, then the rows, and builds the index last, because that
 * needs all the cells in place. It clears nothing beforehand, so one table object takes one text.
 * The rows it hands out are views into m_Cells and must not outlive the table.
 */
#include "Classes/kernel/KTableFile.h"

#include "Classes/Common/StringUtil.h"
#include "engine/files.h"

namespace ZR {

bool KTableFile::OpenTableFile(const std::string& path) {
    const auto text = ink::Files::instance().read(path);
    return text && Parse(*text);
}

bool KTableFile::Parse(std::string_view text) {
    const auto header = StringUtil::GetLine(text);
    if (!header || !ParseHeader(*header)) return false;
    while (const auto line = StringUtil::GetLine(text)) {
        // Comment lines never become records, so the line numbers used for lookup count rows of
        // data and not lines of the text.
        if (!line->starts_with('#')) ParseRow(*line);
    }
    CreateIndex();
    return true;
}

bool KTableFile::ParseHeader(std::string_view line) {
    for (const std::string& type : StringUtil::Split(line, "\t")) {
        if (type == "INT") {
            m_Types.push_back(FieldType::Int);
        } else if (type == "FLOAT") {
            m_Types.push_back(FieldType::Float);
        } else if (type == "STRING") {
            m_Types.push_back(FieldType::String);
        } else {
            return false;
        }
    }
    return !m_Types.empty();
}

void KTableFile::ParseRow(std::string_view line) {
    std::vector<std::string> parts = StringUtil::Split(line, "\t");
    if (parts.empty()) return;
    // A short row is filled up with empty texts and a long one loses its surplus. Every row must
    // have exactly one cell per type, or FindFieldByLine() would compute wrong offsets.
    parts.resize(m_Types.size());
    for (std::size_t i = 0; i < parts.size(); ++i) {
        switch (m_Types[i]) {
            case FieldType::Int:
                m_Cells.emplace_back(StringUtil::IntValue(parts[i]));
                break;
            case FieldType::Float:
                m_Cells.emplace_back(StringUtil::FloatValue(parts[i]));
                break;
            case FieldType::String:
                m_Cells.emplace_back(Keep(parts[i]));
                break;
        }
    }
    ++m_Records;
}

const char* KTableFile::Keep(const std::string& text) {
    // The set's strings stay where they are when it grows, so the pointers in the cells and the
    // keys of m_LineOfText remain valid.
    return m_Texts.insert(text).first->c_str();
}

void KTableFile::CreateIndex() {
    m_FirstRepeat = m_Records;
    for (int line = 0; line < m_Records; ++line) {
        const TableRow row = FindFieldByLine(line);
        if (m_Types.front() == FieldType::String) {
            m_LineOfText.emplace(row.Text(0), line);
        } else if (!m_LineOfNumber.emplace(row.Int(0), line).second && m_FirstRepeat > line) {
            m_FirstRepeat = line;
        }
    }
}

TableRow KTableFile::FindFieldByIndex(int key) const {
    const auto found = m_LineOfNumber.find(key);
    const bool indexed = found != m_LineOfNumber.end() && found->second < m_FirstRepeat;
    return indexed ? FindFieldByLine(found->second) : TableRow();
}

TableRow KTableFile::FindFieldByLine(int line) const {
    if (line < 0 || line >= m_Records) return {};
    return TableRow(std::span(m_Cells).subspan(line * m_Types.size(), m_Types.size()));
}

TableRow KTableFile::FindFirst(int key) const {
    const auto found = m_LineOfNumber.find(key);
    return found == m_LineOfNumber.end() ? TableRow() : FindFieldByLine(found->second);
}

TableRow KTableFile::FindFirst(std::string_view key) const {
    const auto found = m_LineOfText.find(key);
    return found == m_LineOfText.end() ? TableRow() : FindFieldByLine(found->second);
}

}  // namespace ZR
