/*
 * Keeps the running actions of each node and moves them on once a frame. Calls made by an action
 * may add or stop others in the middle of a step, so stopping only marks items and clears the
 * entry's node, and the lists are swept once their loops are through. Entries don't own their
 * nodes.
 */
#include <algorithm>

#include "engine/action.h"
#include "engine/director.h"
#include "engine/node.h"
#include "engine/take_out.h"

namespace ink {

struct ActionRunner::Item {
    ActionRef action;
    // How far the action has come by its own answer, which under a halt is less than the time that
    // passed.
    Ticks elapsed = 0;
    std::uint64_t startedInFrame = 0;
    bool started = false;
    bool stopped = false;
};

struct ActionRunner::Entry {
    Node* node;  // null once it has gone
    std::vector<std::shared_ptr<Item>> items;
};

namespace {

template <class Item>
class ItemRun : public Action::Run {
  public:
    ItemRun(Node& target, const Item& item) : Run(target), item_(item) {}
    // Read afresh at each question, so a call that stops or pauses the node takes effect within
    // the same seek.
    bool isHalted() const override { return item_.stopped || node.isPaused() || !node.isRunning(); }

  private:
    const Item& item_;
};

}  // namespace

ActionRunner& ActionRunner::instance() {
    static auto* runner = new ActionRunner;  // outlives every static object that is a node
    return *runner;
}

ActionRunner::Entry* ActionRunner::find(const Node& node) const {
    const auto found = std::find_if(entries_.begin(), entries_.end(),
                                    [&](const auto& entry) { return entry->node == &node; });
    return found == entries_.end() ? nullptr : found->get();
}

void ActionRunner::add(Node& node, ActionRef action) {
    if (!action) return;
    Entry* entry = find(node);
    if (!entry) {
        entries_.push_back(std::make_shared<Entry>(Entry{&node, {}}));
        entry = entries_.back().get();
    }
    auto item = std::make_shared<Item>();
    item->action = std::move(action);
    item->startedInFrame = Director::instance().frameNumber();
    entry->items.push_back(item);
    // One that has to wait starts anew when its time comes. It starts here all the same, so that
    // what is to fade in doesn't enter in full.
    ItemRun run(node, *item);
    item->action->start(run);
    // Left false for a node that isn't running or is paused, so that step starts the action again.
    item->started = node.isRunning() && !node.isPaused();
}

void ActionRunner::stopAll(const Node& node) {
    Entry* entry = find(node);
    if (!entry) return;
    for (const auto& item : entry->items)
        item->stopped = true;
    // find no longer meets this entry, so an action added right afterwards gets a new one and
    // isn't mixed with the stopped.
    entry->node = nullptr;
}

bool ActionRunner::hasActions(const Node& node) const {
    const Entry* entry = find(node);
    return entry && std::any_of(entry->items.begin(), entry->items.end(),
                                [](const auto& item) { return !item->stopped; });
}

void ActionRunner::step(Ticks elapsed) {
    const std::uint64_t frame = Director::instance().frameNumber();
    for (std::size_t i = 0; i < entries_.size(); ++i) {
        // A copy of the pointer, and a loop by index, because a call can add entries and move the
        // vector's storage.
        const std::shared_ptr<Entry> entry = entries_[i];
        const Ref<Node> node(entry->node);  // held while its actions run, no longer
        if (!node) continue;
        for (std::size_t k = 0; k < entry->items.size() && node->isAwake(); ++k) {
            const std::shared_ptr<Item> item = entry->items[k];
            // One added in this frame begins to move in the next, so it isn't given time from
            // before it was there.
            if (item->stopped || item->startedInFrame == frame) continue;
            ItemRun run(*node, *item);
            if (!std::exchange(item->started, true)) item->action->start(run);
            const Ticks duration = item->action->duration();
            // Cut to the duration, so that equality below marks the true end even when the frame
            // reaches beyond it.
            const Ticks time = std::min(item->elapsed + elapsed, duration);
            item->elapsed = item->action->seek(run, time, time == duration);
            // Judged by how far seek came: an action halted short of its end stays and goes on
            // from there.
            if (item->elapsed >= duration) item->stopped = true;
        }
        takeOut(entry->items, [](const auto& item) { return item->stopped; });
        // A node without actions gives up its entry; a later add makes another.
        if (entry->items.empty()) entry->node = nullptr;
    }
    takeOut(entries_, [](const auto& entry) { return !entry->node; });
}

}  // namespace ink
