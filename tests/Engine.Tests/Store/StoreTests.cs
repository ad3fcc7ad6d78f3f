/*
 * Checks the two stores that write to Device.PersistentFolder: Prefs for plain settings and
 * SafeStore for sign-in data. Prefs is static, so the tests play a program's restart by setting
 * InMemory to true, asking for something, and setting it back to false, after which values are
 * read from disk again. Other programs are imitated by writing prefs.json directly.
 */
using Xunit;

namespace Engine.Tests.Store;

public sealed class StoreTests : EngineTest
{
    /// <summary>
    /// xUnit creates the class anew for each test, so each one gets an empty folder of its own.
    /// </summary>
    public StoreTests() => Device.PersistentFolder = Directory.CreateTempSubdirectory("store").FullName;

    [Fact]
    public void Preferences_outlast_the_program_and_keep_their_kind()
    {
        Prefs.InMemory = false;
        Prefs.Set("level", 3);
        Prefs.Set("volume", 0.1f);
        Prefs.Set("name", "甲");
        Prefs.Set("gone", 1);
        Prefs.Delete("gone");
        Prefs.SaveChanges();
        Prefs.InMemory = true;
        Assert.False(Prefs.Has("level"));
        Prefs.InMemory = false;
        Assert.Equal((3, 0.1f, "甲", false), (Prefs.Int("level"), Prefs.Float("volume"), Prefs.Text("name"), Prefs.Has("gone")));
        // A value asked for as another kind gives that kind's default and is not converted: the
        // text "name" reads as 0, the number "level" as an empty text.
        Assert.Equal((0, 0f, ""), (Prefs.Int("name"), Prefs.Float("level"), Prefs.Text("level")));

        File.WriteAllText(Path.Combine(Device.PersistentFolder, "prefs.json"), "{ broken");
        Prefs.InMemory = true;
        Prefs.Int("x");
        Prefs.InMemory = false;
        // The 3 can no longer come from the broken prefs.json, so a second copy has to step in,
        // with one line logged.
        Assert.Equal(3, Prefs.Int("level"));
        Assert.Single(Logs);
    }

    [Fact]
    public void Two_programs_that_share_a_file_keep_each_others_changes()
    {
        Prefs.InMemory = false;
        Prefs.Set("volume", 1);
        Prefs.Set("accounts", "reed");
        Prefs.Set("old", 1);
        Prefs.Save();
        // The other program has changed accounts, added new and removed old. In the file, a
        // leading i marks a whole number and s a text.
        File.WriteAllText(Path.Combine(Device.PersistentFolder, "prefs.json"),
            """{ "volume": "i1", "accounts": "sreed|oar", "new": "i7" }""");
        Prefs.Set("volume", 2);
        Prefs.Save();

        // The running program keeps what it has begun with.
        Assert.Equal("reed", Prefs.Text("accounts"));
        Assert.Equal("reed|oar", Prefs.Latest("accounts"));
        Prefs.InMemory = true;
        Assert.False(Prefs.Has("volume"));
        Prefs.InMemory = false;
        // Save writes only what this program has changed since its last save, here volume. Writing
        // all it holds would bring back old and undo the change to accounts.
        Assert.Equal((2, "reed|oar", 7, false),
            (Prefs.Int("volume"), Prefs.Text("accounts"), Prefs.Int("new"), Prefs.Has("old")));
    }

    [Fact]
    public void Who_saves_waits_for_another_program_that_is_just_writing()
    {
        var file = Path.Combine(Device.PersistentFolder, "prefs.json");
        Prefs.InMemory = false;
        Prefs.Set("volume", 2);
        var saving = new Thread(Prefs.Save);
        // Holding this file without sharing is how a program claims the right to write. If Save
        // did not wait, or read prefs.json before it had the claim, either volume or new would be
        // missing at the end.
        using (new FileStream(file + ".held", FileMode.OpenOrCreate, FileAccess.Write, FileShare.None))
        {
            saving.Start();
            Thread.Sleep(20);
            File.WriteAllText(file, """{ "new": "i7" }""");
        }

        saving.Join();
        Prefs.InMemory = true;
        Assert.False(Prefs.Has("volume"));
        Prefs.InMemory = false;
        Assert.Equal((2, 7), (Prefs.Int("volume"), Prefs.Int("new")));
    }

    [Fact]
    public void Sign_in_data_is_stored_encrypted_and_bound_to_its_name()
    {
        Assert.True(SafeStore.Set("account", "secret word") && SafeStore.Set("other", "x"));
        Assert.Equal("secret word", SafeStore.Get("account"));
        var file = Path.Combine(Device.PersistentFolder, "credentials.json");
        Assert.DoesNotContain("secret", File.ReadAllText(file));
        if (!OperatingSystem.IsWindows())
        {
            // The pattern takes in whatever else the store has put beside credentials.json; only
            // the owner may read or write those files.
            foreach (var stored in Directory.GetFiles(Device.PersistentFolder, "credentials.*"))
            {
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(stored));
            }
        }
        // Puts the encrypted value under another name. Since the name is bound into the
        // encryption, it must not open there.
        File.WriteAllText(file, File.ReadAllText(file).Replace("account", "admin"));
        Assert.Null(SafeStore.Get("admin"));
        SafeStore.Delete("other");
        Assert.Null(SafeStore.Get("other"));
    }
}
