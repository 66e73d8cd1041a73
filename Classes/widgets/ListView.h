#pragma once

#include <functional>

#include "Classes/dispatch/TouchForwarder.h"
#include "engine/table_view.h"

namespace ZR {

// ListView is the scrolling list of all screens: rows of one size, with one item or several side by
// side. An item is made whenever it comes into view, so nothing has to be refreshed for reuse.
// Menus and buttons in the items just work, on screens of any priority, and a drag that begins on
// one scrolls the list instead.
//
//   m_pList = ListView::Add(*m_pDownBox, m_Touches,
//                           {.row = {820, 88}, .item = [](int index) { return MakeRow(index); }});
//   m_pList->Show(int(rows.size()));
class ListView : public ink::TableView {
  public:
    struct Options {
        ink::Size row;
        // Null leaves the place empty, as for a record that is gone meanwhile.
        std::function<ink::Ref<ink::Node>(int index)> item;
        ink::Point place = {};  // of a row's first item, from the row's lower left corner
        int columns = 1;
        float step = 0;  // from one item of a row to the next
        // A tap that no button took: anywhere on a row of one item, else within an item's size.
        ink::Callback<int> tapped = {};
        ink::Size size = {};  // of the list, when it isn't that of its box
        Direction direction = Direction::Vertical;
        TouchForwarder::Moves moves = TouchForwarder::Moves::Drags;
    };

    // An empty list in the lower left corner of the box, served by the screen's touches.
    static ink::Ref<ListView> Add(ink::Node& box, TouchForwarder& touches, Options options);

    // So many items, from the first on. reloadData() makes them anew and stays where it is.
    void Show(int count);
    void ReloadItem(int index);  // this one alone, if it is in view
    void ScrollToEnd();
    ink::Node* GetItem(int index) const;  // null while it is out of view

    class Rows;
    ListView(const ink::Ref<Rows>& rows, ink::Size size);
    ~ListView() override;

  protected:
    void pressed(ink::Touch& touch) override;
    void released(ink::Touch& touch) override;
    void dropped() override;

  private:
    int IndexAt(ink::Point inWindow) const;  // -1 between and beside the items

    ink::Ref<Rows> m_pRows;
    ink::Weak<ink::Widget> m_pPressed;
};

}  // namespace ZR
