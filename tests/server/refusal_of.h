#pragma once

#include "server/rules/refusal.h"

// The code with which a rule refuses; server::Done when it doesn't.
template <class Action>
server::Code refusalOf(Action action) {
    try {
        action();
        return server::Done;
    } catch (const server::Refusal& refusal) {
        return refusal.code;
    }
}
