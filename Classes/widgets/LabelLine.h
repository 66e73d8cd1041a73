#pragma once

#include <string_view>

#include "engine/label.h"

namespace ZR {

// LabelLine lets labels of several colours read as one line: each begins where the one before ends.
// It only places them and need not be kept; after a text has changed, lay the line anew.
//
//   LabelLine line(*m_pExpToUpTTF);
//   line.Add("100", ink::kYellow).setOutline(ink::kYellow, 1);  // a new label
//   line.Append(*m_pUnitLabel);                                 // one of the layout
class LabelLine {
  public:
    // The first label has a parent, and stays where it is.
    explicit LabelLine(ink::Label& first) : m_pLast(&first) {}

    ink::Label& Append(ink::Label& label);
    // In the font and the parent of the one before.
    ink::Label& Add(std::string_view text, ink::Color color = ink::kWhite);

  private:
    ink::Label* m_pLast;
};

}  // namespace ZR
