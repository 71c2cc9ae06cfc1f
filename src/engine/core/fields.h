#pragma once

// Names the members by which a record is read and written, where they have the same names in its file:
//
//     struct Price {
//         int Gems = 0;
//         std::string For;
//
//         FIELDS(Gems, For)
//     };
//
// So a member of a saved game keeps its name for good, or is listed by hand.
#define FIELDS(...)                             \
    template <typename Visit>                   \
    void Fields(Visit&& field) {                \
        FIELDS_EXPAND(FIELDS_EACH(__VA_ARGS__)) \
    }

// The preprocessor has no loops, and a macro may not expand itself: it leaves the name of the next round,
// which comes about when the text is read once more. It is read 85 times, once for each member.
#define FIELDS_EACH(member, ...) \
    field(#member, member);      \
    __VA_OPT__(FIELDS_NEXT FIELDS_ROUND(__VA_ARGS__))
#define FIELDS_NEXT() FIELDS_EACH
#define FIELDS_ROUND ()
#define FIELDS_EXPAND(...) FIELDS_SCAN_3(FIELDS_SCAN_3(FIELDS_SCAN_3(FIELDS_SCAN_3(__VA_ARGS__))))
#define FIELDS_SCAN_3(...) FIELDS_SCAN_2(FIELDS_SCAN_2(FIELDS_SCAN_2(FIELDS_SCAN_2(__VA_ARGS__))))
#define FIELDS_SCAN_2(...) FIELDS_SCAN_1(FIELDS_SCAN_1(FIELDS_SCAN_1(FIELDS_SCAN_1(__VA_ARGS__))))
#define FIELDS_SCAN_1(...) __VA_ARGS__
