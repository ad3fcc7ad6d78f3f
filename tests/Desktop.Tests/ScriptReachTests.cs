using System.Diagnostics;
using System.IO.Compression;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Client;
using Engine;
using Shared;
using Workshop;
using Xunit;

namespace Desktop.Tests;

/// <summary>
/// Scripts may come from a stranger's server, and they call what is public in the client's classes. So those that go to files,
/// processes or native code are closed to them.
/// </summary>
public class ScriptReachTests
{
    private static readonly Type[] _outside =
    [
        typeof(File), typeof(Directory), typeof(FileInfo), typeof(DirectoryInfo), typeof(FileStream), typeof(ZipFile),
        typeof(SafeFile), typeof(Process), typeof(NativeLibrary),
    ];

    // Numbers name its files; it asks whether scripts may name the file; it only reads settings, from files of one name.
    private static readonly Type[] _careful = [typeof(SYSActivitySystem), typeof(UT_CaptureCamera), typeof(UT_IniConfigSystem)];

    [Fact]
    public void WhatReachesOutsideIsClosedToScripts()
    {
        var open =
            from method in CompiledCode.Methods()
            let user = WrittenClass(method)
            where (user.Assembly == typeof(Game).Assembly || user.Assembly == typeof(PlayFolder).Assembly)
                && !(user.IsAbstract && user.IsSealed) // nobody holds an object of a static class
                && !user.IsDefined(typeof(ClosedToScriptsAttribute), false) && !_careful.Contains(user)
                && Instructions.Of(method).Exists(static step =>
                    step.Named is MethodBase named && _outside.Contains(named.DeclaringType))
            select $"{user.Name}.{method.Name}";

        Assert.Equal([], open);
    }

    private static Type WrittenClass(MethodBase method)
    {
        var type = method.DeclaringType!;
        while (type.DeclaringType is { } outer && type.IsDefined(typeof(CompilerGeneratedAttribute), false))
        {
            type = outer;
        }

        return type;
    }
}
