#pragma once

#include <string>

#include "classic/levels/goals.h"
#include "engine/fields.h"

// The rows of the classic board's level and map tables.
namespace classic {

struct MapBoardData;

struct PacketGameLevelData {
    int arrival_time = 0;
    std::string collect_data; // up to four goals: "N1:20,O2:8"
    int game_mode = 0;        // a GoalTarget
    int map_count = 0;
    int gid = 0;          // the level
    std::string map_mode; // what its kind of goal needs: "KeepShow:3,Prob:33/33/34"
    int move_count = 0;

    FIELDS(arrival_time, collect_data, game_mode, map_count, gid, map_mode, move_count)
};

// One board of a level. An empty text and "NULL" leave everything at its default.
//
// `board_data` is its 81 cells, row by row from the bottom, with a comma between them. A cell is "0" if there
// is none; else it begins with what stands on it, and more may follow, each after a colon:
//
//     R  E  N3  N3H  O2.1   any piece, none, a yellow one, a special one, a blocker: see level_codes.h
//     O1                    a jail around the piece
//     O6.2.1                a pastry bag: rests for 2 turns, then throws 1 chocolate
//     G  GS                 pieces enter here: any, or those of `drop`; only those of `drop`, by weight
//     DR  DL  DU  DDL       they leave to the right, to the left, upwards; a last L locks the way
//     RAIL4512              a rail to (4, 5), with picture 12
//     TN3                   a tunnel with two open sides: 1 left and right, 2 top and bottom, 3 left and
//                           bottom, 4 right and bottom, 5 right and top, 6 left and top
//     WH  WV                a wall above the cell, and to its right
//     B1  B2  J  MK         one or two layers of rock candy, jelly, milk
//     RB24                  a figure to rescue, 2 cells wide and 4 high
//     RBN07.2  YARN.1       ribbon 7 with a knot of 2 layers, yarn with a button of 1
//     BDS  BDE              where things to bring down enter, and where they leave
//     SAFE                  no blocker comes here by itself
//
// And about the whole board:
//
//     drop             25=N1:0:N3B          the first pieces (up to seven) of the generator at (2, 5)
//                      GS|40=N1-50:N0W-5    the weights of the one at (4, 0); a comma between generators
//     drop_block_prob  25,25,25,25,0,0      the weights of the colours
//     map_param        Tutorial:3,4,4,4     the two cells that the lesson points at
//     moving           3537:22              2 by 2 cells slide from (3, 5) to (3, 7)
//     rotation         44:3C                3 by 3 cells around (4, 4) turn clockwise; R, the other way
//     road             34:56                where cream enters, and where it leaves
struct PacketGameMapData {
    std::string board_data, drop, drop_block_prob;
    int gid = 0;
    std::string map_param;
    int mid = 0; // which of the level's boards, from 1
    std::string moving, road, rotation;

    PacketGameMapData() = default;
    PacketGameMapData(int gid, int mid, GoalTarget goal, const MapBoardData& board);

    FIELDS(board_data, drop, drop_block_prob, gid, map_param, mid, moving, road, rotation)
};

} // namespace classic
