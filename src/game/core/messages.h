// What the buttons and panels around the picture say, for whoever acts on it. Nobody would hear a misspelt name. Those
// of the engine are in engine.h.
#pragma once

#include <string_view>

namespace game::message {

inline constexpr std::string_view kHint = "Event_ButtonHint_Click";  // hint_state: whether it was charged
inline constexpr std::string_view kSkip = "Event_ButtonSkip_Click";  // skip_ready, the same
inline constexpr std::string_view kRules = "Event_ButtonInfo_Click";
inline constexpr std::string_view kReset = "Event_ButtonReset_Click";
inline constexpr std::string_view kPin = "Event_ButtonLock_Click";  // the bar stays, or goes by itself
inline constexpr std::string_view kMap = "Event_ButtonMap_Click";
inline constexpr std::string_view kMenu = "Event_ButtonMenu_Click";
inline constexpr std::string_view kGuide = "Event_ButtonGuide_Click";
inline constexpr std::string_view kLeave = "Event_FrameSubroom_Click";              // a close-up
inline constexpr std::string_view kNotification = "Event_PanelNotification_Click";  // notification_type
inline constexpr std::string_view kLesson = "Event_Tutorial_Click";                 // button_id
inline constexpr std::string_view kSceneIsFound = "Event_DialogHo_Show";            // all that was hidden there
inline constexpr std::string_view kPrizeIsTaken = "Event_DialogHo_Hide";
inline constexpr std::string_view kPointAt = "Command_Effect_ShowHoHint";  // hint: the objects
inline constexpr std::string_view kNothingToPointAt = "Event_HoHint_NoObjects";

}  // namespace game::message
