#pragma once

namespace classic {

// What the live board tells the classic one, as the app starts.
void AddClassic();

} // namespace classic
