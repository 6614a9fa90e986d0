/*
 * Takes objects from a pool and gives them back, by hand, after a delay or all together, and
 * checks which object comes out next. The pool makes its objects from templates under their names
 * and tells components that are Pooled of each change of hands.
 */
#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/pools.h"

using namespace engine;

namespace {

struct Spark : Component, Pooled {
    int taken = 0, returned = 0;
    void HandedOut() override { taken++; }
    void GivenBack() override {
        // The hook runs before the object is hidden, so it can still work on an active object.
        EXPECT_TRUE(object->IsActive());
        returned++;
    }
};

Ref<Spark> SparkRecipe(Builder& build) { return build.Child("spark").Add<Spark>(); }
Ref<SceneObject> OtherRecipe(Builder& build) { return &build.Child("other").Object(); }
const Template SparkTemplate{"Spark", SparkRecipe};
const Template OtherTemplate{"Other", OtherRecipe};

struct PoolsTest : testing::Test {
    App app{{.dataFolder = testing::TempDir() + "pools"}};
    SceneObject& cell = app.scenes.Active().root->NewChild("cell");
    Ref<ObjectPool> pool = app.scenes.Active().root->NewChild("Blocks").Add<ObjectPool>();

    PoolsTest() {
        pool->Add(SparkTemplate);
        pool->Add(OtherTemplate);
    }
};

} // namespace

TEST_F(PoolsTest, HandsOutWhatWasGivenBackAndTellsIt) {
    EXPECT_EQ(ObjectPool::Named("Blocks"), pool);
    auto spark = pool->Take<Spark>("Spark", &cell);
    ASSERT_TRUE(spark);
    EXPECT_EQ(spark->object->Parent(), &cell);
    EXPECT_TRUE(pool->IsOut(spark->object));
    EXPECT_EQ(ObjectPool::Of(spark->object), pool);
    pool->GiveBack(spark->object);
    // Giving back twice counts once; otherwise the same object could be handed out to two takers.
    pool->GiveBack(spark->object);
    EXPECT_FALSE(spark->object->IsActive());
    EXPECT_FALSE(ObjectPool::Of(spark->object));
    EXPECT_EQ(pool->Take<Spark>("Spark"), spark);
    EXPECT_NE(pool->Take<Spark>("Spark"), spark);
    EXPECT_EQ(spark->taken, 2);
    EXPECT_EQ(spark->returned, 1);
    pool->GiveBackAll();
    EXPECT_EQ(spark->returned, 2);

    LogCapture log;
    EXPECT_FALSE(pool->Take("Nothing"));
    EXPECT_TRUE(log.Has("Nothing"));
}

// The delayed return belongs to the first loan only. If it still fired after 0.3 s, it would take
// the object away from its second taker.
TEST_F(PoolsTest, ALateReturnIsForgottenWhenItCameBackBefore) {
    auto object = pool->Take("Spark");
    pool->GiveBack(object, 0.3f);
    for (int i = 0; i < 2; i++) app.Frame(0.1);
    EXPECT_TRUE(pool->IsOut(object));
    pool->GiveBack(object);
    EXPECT_EQ(pool->Take("Spark"), object);
    for (int i = 0; i < 5; i++) app.Frame(0.1);
    EXPECT_TRUE(pool->IsOut(object));
    pool->GiveBack(object, 0.1f);
    for (int i = 0; i < 2; i++) app.Frame(0.1);
    EXPECT_FALSE(pool->IsOut(object));
}

TEST_F(PoolsTest, TakesOtherTemplatesAndLosses) {
    auto old = pool->Take("Spark");
    // The place keeps its name "Spark" but now builds from the other template. What the old one
    // made is not reused: it is destroyed when it comes back.
    pool->Replace(0, OtherTemplate);
    EXPECT_EQ(pool->Take("Spark")->name, "other");
    pool->GiveBack(old);
    app.Frame();
    EXPECT_FALSE(old);

    auto lost = pool->Take("Other");
    // Destroyed while it is out, so GiveBackAll has to pass over it and the next Take has to yield
    // a living object.
    DestroyNow(lost);
    pool->GiveBackAll();
    EXPECT_TRUE(pool->Take("Other"));
}
