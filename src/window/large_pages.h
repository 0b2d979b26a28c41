// Memory for large pictures.
//
// The system hands out fresh memory page by page, each when it is first touched, and for a picture as large as the
// screen this takes as long as a frame. In large pages it is soon done.
#pragma once

namespace window {

void useLargePages();  // for whatever SDL takes from now on
void giveBack();       // to the system, what has become free; it takes a few frames' time

}  // namespace window
