#pragma once

// Says how the pop-ups are made that belong to no single floor below.
void RegisterPopups();
